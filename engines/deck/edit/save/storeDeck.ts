import { UnreadableFile } from '../../../office/unreadableFile.ts';
import { openDocument, type SharedDocument } from '../../../together/document.ts';
import { DECK } from '../held/heldDeck.ts';
import { holdMedia, mediaBytes } from '../media.ts';
import { OpenDeck } from '../openDeck.ts';
import { acceptAll } from '../review/acceptAll.ts';
import { readDvo, writeDvo } from './dvo.ts';
import { saveDeck } from './saveDeck.ts';
import { sourceWith } from './sources.ts';

/** Needs the file that the deck began with, unless it lies within: `holdSource` hands it in. */
export function openDvo(bytes: Uint8Array): OpenDeck {
  const { source, changes } = readDvo(bytes, sourceWith);
  return new OpenDeck(source, changes);
}

/** The deck of a room, by the copy that its relay sends and the file that it began with. */
export function openInRoom(source: Uint8Array, copy: Uint8Array): OpenDeck {
  const changes = openDocument(DECK, copy);
  if (!changes) throw new UnreadableFile('damaged', 'the copy of a room');
  return new OpenDeck(source, changes);
}

/** The same deck with changes of its own: for an agent's passage, which others can take back. Free it. */
export const branchOf = (deck: OpenDeck, changes: SharedDocument): OpenDeck =>
  new OpenDeck(deck.source, changes);

/** A copy as an audience sees the deck, which knows no tracked text. Free it. */
export function forAudience(deck: OpenDeck): OpenDeck {
  const copy = branchOf(deck, deck.document.branch());
  copy.nameOf = deck.nameOf;
  for (const [name, bytes] of deck.outside) copy.outside.set(name, bytes);
  acceptAll(copy);
  return copy;
}

/** What the stored deck needs beside it. */
export async function sourceOf(deck: OpenDeck): Promise<{ sha256: string; bytes: Uint8Array }> {
  return { sha256: await deck.digest, bytes: deck.source };
}

/** Without its source, which `sourceOf` must have answered before: a page that closes has no time to wait. */
export function toDvo({ document, sha256 }: OpenDeck): Uint8Array<ArrayBuffer> {
  if (sha256 === '') throw new Error('Ask for the source of a deck before storing it');
  return writeDvo(document, sha256);
}

/** For where nobody else has the source. What lies beside the deck comes into it, if it was handed in. */
export async function toWholeDvo(deck: OpenDeck): Promise<Uint8Array<ArrayBuffer>> {
  const { sha256, bytes } = await sourceOf(deck);
  if (deck.outside.size === 0) return writeDvo(deck.document, sha256, bytes);
  const whole = branchOf(deck, deck.document.branch());
  // Not `using`, which some browsers in use can't do yet.
  try {
    for (const [name, file] of deck.outside) holdMedia(whole, name, file);
    return writeDvo(whole.document, sha256, bytes);
  } finally {
    whole.free();
  }
}

/** `language` is that of new text, such as "de-CH". What lies beside the deck and was not handed in is missing there. */
export const toPptx = (deck: OpenDeck, language: string): Uint8Array =>
  saveDeck(deck, language, (name) => mediaBytes(deck, name));
