import { untrack } from 'svelte';
import type { OlderCursor } from './historyWindow.ts';

interface ReadThread {
  readonly window: { older: OlderCursor | null } | null;
  readonly readingOlder: boolean;
  readOlderWindow(): void;
}

const FIELDS = 'input, textarea, select, [contenteditable]';

/**
 * Lets the key Home lead to the first turn of a thread, and not only of what was read so far. Whoever
 * scrolls, points or presses another key on the way stays there. To be called in an effect.
 */
export function followHomeKey(scroller: HTMLElement, thread: ReadThread): () => void {
  let underWay = $state(false);
  let read: OlderCursor | null = null;

  const stop = () => (underWay = false);
  const press = (event: KeyboardEvent) => {
    const inField = event.target instanceof Element && event.target.closest(FIELDS);
    underWay = event.key === 'Home' && !inField && Boolean(thread.window?.older);
    read = null;
    if (underWay) event.preventDefault();
  };

  $effect(() => {
    if (!underWay || thread.readingOlder) return;
    scroller.scrollTo({ top: -scroller.scrollHeight, behavior: 'instant' });
    const older = untrack(() => thread.window?.older ?? null);
    // The same cursor once more: what lies before it could not be read.
    if (!older || older === read) return void stop();
    read = older;
    untrack(() => thread.readOlderWindow());
  });

  scroller.addEventListener('keydown', press);
  scroller.addEventListener('wheel', stop, { passive: true });
  scroller.addEventListener('pointerdown', stop);
  return () => {
    scroller.removeEventListener('keydown', press);
    scroller.removeEventListener('wheel', stop);
    scroller.removeEventListener('pointerdown', stop);
  };
}
