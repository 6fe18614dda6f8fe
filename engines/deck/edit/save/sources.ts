import { hexOf } from './dvo.ts';

// The files that stored decks began with, by their digests. They are held until the last deck that needs one is closed.

const held = new Map<string, { bytes: Uint8Array; decks: number }>();
const digests = new WeakMap<Uint8Array, Promise<string>>();

/** Answers its digest. */
export function holdSource(bytes: Uint8Array): Promise<string> {
  const known = digests.get(bytes);
  if (known) return known;
  const digest = crypto.subtle.digest('SHA-256', new Uint8Array(bytes)).then((buffer) => {
    const sha256 = hexOf(new Uint8Array(buffer));
    if (!held.has(sha256)) held.set(sha256, { bytes, decks: 0 });
    return sha256;
  });
  digests.set(bytes, digest);
  return digest;
}

export const sourceWith = (sha256: string): Uint8Array | undefined => held.get(sha256)?.bytes;

/** A deck was opened from it, or closed. */
export async function countDeck(bytes: Uint8Array, by: 1 | -1): Promise<void> {
  const sha256 = await holdSource(bytes);
  const source = held.get(sha256);
  if (!source) return;
  source.decks += by;
  if (source.decks > 0) return;
  held.delete(sha256);
  digests.delete(source.bytes);
}
