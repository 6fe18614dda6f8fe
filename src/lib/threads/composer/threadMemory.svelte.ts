import { untrack } from 'svelte';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import type { ThreadMemory } from '#lib/bridge/channels/threadMemory.ts';
import { failureReason } from '#lib/bridge/failures/failure.ts';

interface ThreadMemoryContext {
  /** The person uses memory at all. */
  person: boolean;
  threadId: string;
}

interface ThreadMemoryLabels {
  title: string;
  on: string;
  off: string;
  offInSettings: string;
  heldBy: (who: string | null) => string;
}

export interface ThreadMemoryMenu {
  title: string;
  choices: readonly {
    id: 'on' | 'off';
    label: string;
    checked?: boolean;
    disabled?: boolean;
    reason?: string;
  }[];
  /** Missing when there is nothing to choose. */
  onChoose?: (id: 'on' | 'off') => void;
}

const HELD = 'memory-off-held-by-another';
const UNKNOWN: ThreadMemory = { memoryEnabled: true, mayEnable: true, offBy: null };

let known = $state.raw<ReadonlyMap<string, ThreadMemory>>(new Map());

export function threadMemoryMenu(
  context: ThreadMemoryContext | null,
  labels: ThreadMemoryLabels,
  onChoose: (id: 'on' | 'off') => void,
): ThreadMemoryMenu | null {
  if (!context) return null;
  const { title, on, off, offInSettings, heldBy } = labels;
  const { memoryEnabled, mayEnable, offBy } = known.get(context.threadId) ?? UNKNOWN;
  const held = !memoryEnabled && !mayEnable ? heldBy(offBy) : undefined;
  const reason = context.person ? held : offInSettings;
  if (reason !== undefined) {
    const choices = [
      { id: 'on', label: on, disabled: true, reason },
      { id: 'off', label: off, checked: true },
    ] as const;
    return { title, choices };
  }
  const choices = [
    { id: 'on', label: on, checked: memoryEnabled },
    { id: 'off', label: off, checked: !memoryEnabled },
  ] as const;
  return { title, choices, onChoose };
}

/** Reads how it stands; a failed reading leaves what was known. */
export async function readThreadMemory(threadId: string): Promise<void> {
  if (!hasBridge()) return;
  try {
    remember(threadId, await getBridge().invoke('thread:memory', { threadId }));
  } catch {
    // The menu then shows what this page last knew; a choice made there is answered anew.
  }
}

/** "held": somebody else keeps it off. */
export async function setThreadMemory(
  threadId: string,
  enabled: boolean,
): Promise<'done' | 'held' | 'failed'> {
  if (!hasBridge()) return 'failed';
  const before = untrack(() => known.get(threadId));
  remember(threadId, { memoryEnabled: enabled, mayEnable: true, offBy: before?.offBy ?? null });
  try {
    remember(threadId, await getBridge().invoke('thread:setMemory', { threadId, enabled }));
    return 'done';
  } catch (failure) {
    remember(threadId, before);
    if (failureReason(failure) !== HELD) return 'failed';
    await readThreadMemory(threadId);
    return 'held';
  }
}

function remember(threadId: string, memory: ThreadMemory | undefined): void {
  const next = new Map(untrack(() => known));
  if (memory) next.set(threadId, memory);
  else next.delete(threadId);
  known = next;
}
