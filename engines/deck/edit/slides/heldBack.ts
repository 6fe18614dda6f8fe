import { ROOT } from '../held/heldDeck.ts';
import { EDIT, type DeckWriter } from '../writer.ts';

// A deck that is written while people look on has all of its slides from the beginning, and shows them one by one.

/** Takes slides away until `showSlide` brings them back. */
export function holdBack({ changes }: DeckWriter, keys: readonly string[]): void {
  changes.edit(EDIT, [ROOT, ...keys], () => keys.forEach((key) => changes.remove(key)));
}

/** Does nothing for one that is there already. */
export function showSlide({ changes, now }: DeckWriter, key: string, behind: string): void {
  if (now.indexOf(key) >= 0) return;
  const before = now.indexOf(behind) >= 0 ? behind : now.slides().at(-1)?.key;
  changes.edit(EDIT, [ROOT, key], () => changes.place(key, ROOT, before));
}
