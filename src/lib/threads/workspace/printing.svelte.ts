import { flushSync } from 'svelte';
import type { OpenThread } from './openThread.svelte.ts';

let prints = $state(false);

/** The page is being put on paper: what is far out of sight is drawn too. */
export function isPrinting(): boolean {
  return prints;
}

/** The browser takes the page as it stands when this returns. */
export function beginPrinting(): void {
  flushSync(() => (prints = true));
}

export function endPrinting(): void {
  prints = false;
}

export function printsByKey({ key, ctrlKey, metaKey, shiftKey, altKey }: KeyboardEvent): boolean {
  return key.toLowerCase() === 'p' && (ctrlKey || metaKey) && !shiftKey && !altKey;
}

const LOOK_EVERY_MS = 50;

/** Reads a thread back to its beginning, or as far as the service answers. */
export async function readToBeginning(thread: OpenThread): Promise<void> {
  let before;
  while (thread.window?.older && thread.window.older !== before) {
    before = thread.window.older;
    thread.readOlderWindow();
    do await new Promise((resolve) => setTimeout(resolve, LOOK_EVERY_MS));
    while (thread.readingOlder);
  }
}
