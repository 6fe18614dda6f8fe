import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import { t } from '#lib/core/translate.svelte.ts';
import type { KnownMemories, UsedMemory } from '#lib/runs/feedContext.ts';

const known = new Map<string, UsedMemory>();
let following = false;

/**
 * The memories that agents name in the conversations of this page. Runs tell their ids alone, so that
 * nothing of what is erased stays with them; how each is called is read here, and follows changes.
 */
export const usedMemories: KnownMemories = {
  get(key) {
    const found = known.get(key);
    if (found) return found;
    const memory: UsedMemory = $state({ key, id: null, name: '…' });
    known.set(key, memory);
    follow();
    void read(memory);
    return memory;
  },
};

async function read(memory: UsedMemory): Promise<void> {
  try {
    const found = await getBridge().invoke('memory:get', { id: memory.key });
    memory.id = found?.id ?? null;
    memory.name = found?.name ?? t('memory.line.gone');
  } catch {
    // The way to it works all the same, and its page says what is wrong.
    memory.id ??= memory.key;
  }
}

function follow(): void {
  if (following) return;
  following = true;
  onLive('memory.changed', () => {
    for (const memory of known.values()) void read(memory);
  });
}
