import { readStoredChanges, storeChanges } from '../../../changes/stored.ts';
import { UnreadableFile } from '../../../office/unreadableFile.ts';
import { copyVersion } from '../../../together/copy.ts';
import type { SharedDocument } from '../../../together/document.ts';
import { versionHolds } from '../../../together/version.ts';
import { DECK } from '../held/heldDeck.ts';
import { updatesSince } from '../together/updates.ts';

// A deck of our own: what was changed in a file since it was opened. The file lies beside it or within.

export const MINOR_READ = DECK.minor;

export const hexOf = (bytes: Uint8Array) =>
  Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
const bytesOf = (digest: string) =>
  Uint8Array.from(digest.match(/../g) ?? [], (pair) => Number.parseInt(pair, 16));

export const writeDvo = (
  changes: SharedDocument,
  sha256: string,
  source?: Uint8Array,
): Uint8Array<ArrayBuffer> => storeChanges(changes, bytesOf(sha256), source);

/** The digest of the file that a stored deck needs beside it; "" for one that needs none. */
export function sourceIn(dvo: Uint8Array): string {
  const stored = readStoredChanges(DECK, dvo);
  return stored && !stored.source ? hexOf(stored.digest) : '';
}

/** Throws `UnreadableFile`. */
export function readDvo(
  bytes: Uint8Array,
  sourceWith: (sha256: string) => Uint8Array | undefined,
): { source: Uint8Array; changes: SharedDocument } {
  const stored = readStoredChanges(DECK, bytes);
  const source = stored && (stored.source ?? sourceWith(hexOf(stored.digest)));
  if (stored && !source) throw new UnreadableFile('incomplete', 'its first file is missing');
  const changes = stored?.open();
  if (!source || !changes) throw new UnreadableFile('damaged', 'no deck of ours');
  return { source, changes };
}

/** The copy with which the room of a stored deck begins; undefined when it cannot be read. */
export function roomCopyOf(dvo: Uint8Array): Uint8Array<ArrayBuffer> | undefined {
  const changes = readStoredChanges(DECK, dvo)?.open();
  const copy = changes?.copy();
  changes?.free();
  return copy;
}

/**
 * A stored deck and the copy of its room, each with what the other has: `stored` is to be written, `piece` goes into the
 * room, where something is missing. Undefined when they are of two decks.
 */
export function joinWithRoom(
  dvo: Uint8Array,
  copy: Uint8Array,
): { stored?: Uint8Array; piece?: Uint8Array } | undefined {
  const [before, room] = [copyVersion(dvo), copyVersion(copy)];
  const known = readStoredChanges(DECK, dvo);
  if (!before || !room || !known) return undefined;
  const [isBehind, hasNews] = [!versionHolds(before, room), !versionHolds(room, before)];
  if (!isBehind && !hasNews) return {};
  const changes = known.open();
  if (!changes) return undefined;
  try {
    if (changes.take(copy) === 'refused') return undefined;
    return {
      ...(isBehind && { stored: storeChanges(changes, known.digest, known.source) }),
      ...(hasNews && { piece: updatesSince(changes, room) }),
    };
  } finally {
    changes.free();
  }
}
