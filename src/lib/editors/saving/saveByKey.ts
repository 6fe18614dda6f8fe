import { isShortcutKey } from '#lib/core/keyboard.ts';

/** The keys that save elsewhere save here too: the browser would offer the page itself as a file. */
export const saveByKey = (save: () => void) => (event: KeyboardEvent) => {
  if (!isShortcutKey(event) || event.shiftKey || event.altKey) return;
  if (event.key.toLowerCase() !== 's') return;
  event.preventDefault();
  save();
};
