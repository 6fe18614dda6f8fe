import type { OpenDeck } from './openDeck.ts';
import { EDIT, type DeckWriter } from './writer.ts';

/** The node with the pictures and films that are held with the deck, by their names. */
const MEDIA = 'media~';

export const mediaNames = ({ deck, outside }: OpenDeck): string[] => [
  ...deck.mediaParts().keys(),
  ...outside.keys(),
];

/** Empty for a name that the deck does not have. */
export function mediaBytes({ deck, changes, outside }: OpenDeck, name: string): Uint8Array {
  const own = deck.mediaParts().get(name);
  // Questions name their pictures by the parts that hold them.
  const bytes = deck.package.bytes(own ?? name);
  const held = changes.get(MEDIA)[name];
  return bytes ?? outside.get(name) ?? (held instanceof Uint8Array ? held : new Uint8Array());
}

/** Keeps a picture, film or sound within the deck. Large ones are better kept beside it. */
export function holdMedia({ changes }: DeckWriter, name: string, bytes: Uint8Array): void {
  changes.edit(EDIT, [], () => changes.set(MEDIA, name, bytes));
}
