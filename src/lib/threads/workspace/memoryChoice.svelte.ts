import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { t, translate } from '#lib/core/translate.svelte.ts';
import {
  readThreadMemory,
  setThreadMemory,
  threadMemoryMenu,
  type ThreadMemoryMenu,
} from '../composer/threadMemory.svelte.ts';
import { noteInThread } from './threadNotices.ts';

/** Whether the person uses memory at all; undefined until it has been read. */
let ofPerson = $state<boolean>();

/** Whether the agents of a thread remember, for the composer's menu; null until that is known. */
export function memoryChoice(threadId: string): ThreadMemoryMenu | null {
  const context = ofPerson === undefined ? null : { person: ofPerson, threadId };
  const labels = {
    title: t('chat.composer.memory.title'),
    on: t('chat.composer.memory.on'),
    off: t('chat.composer.memory.off'),
    offInSettings: t('chat.composer.memory.offInSettings'),
    heldBy: (who: string | null) => t('chat.composer.memory.heldBy', { who: who ?? '' }),
  };
  return threadMemoryMenu(context, labels, (id) => void choose(threadId, id === 'on'));
}

/** Reads how it stands, for a person who looks at the menu. */
export async function readMemoryChoice(threadId: string): Promise<void> {
  if (!hasBridge()) return;
  try {
    const [{ enabled }] = await Promise.all([
      getBridge().invoke('memory:settings'),
      readThreadMemory(threadId),
    ]);
    ofPerson = enabled;
  } catch {
    // The menu then does without; it asks again when it is opened again.
  }
}

async function choose(threadId: string, enabled: boolean): Promise<void> {
  const outcome = await setThreadMemory(threadId, enabled);
  noteInThread(threadId, outcome === 'failed' ? translate('settings.settingWrite.failed') : null);
}
