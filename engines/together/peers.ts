import { readVersion } from './version.ts';

/**
 * Who writes, by number. Seeds lie below 2^48: documents made of stored content, where equal content gives equal
 * operations. What takes back the run of an agent lies from there to 2^49, and people and agents above.
 */
const REVERSALS = 2n ** 48n;
const PEOPLE = 2n ** 49n;

/** For each opening of a document a new one, never kept: two pages with one id would ruin the document. */
export function freshPeer(): bigint {
  const [id = 0n] = crypto.getRandomValues(new BigUint64Array(1));
  // The library keeps the highest number for itself.
  return id < PEOPLE || id === 2n ** 64n - 1n ? freshPeer() : id;
}

export const isSeed = (peer: bigint) => peer < REVERSALS;

/**
 * `rises` belongs to the code that seeds: raise it when equal content comes to give other operations. `stretch`
 * tells the parts of a document that is filled bit by bit.
 */
export function seedPeer(content: string, rises: number, stretch = 0): bigint {
  return ((digest(`${rises} ${content}`) >> 16n) << 16n) | BigInt(stretch & 0xffff);
}

export const reversalPeer = (of: string) => REVERSALS + digest(of);

/**
 * Whether these two documents grew from different contents: merged, everything would stand there twice. Who finds
 * that takes the room's copy in place of its own document, and writes its own changes into it again.
 */
export function seedsDiffer(version: Uint8Array, other: Uint8Array) {
  const peers = peersOf(version);
  const others = peersOf(other);
  return bringsOtherSeed(peers, others) || bringsOtherSeed(others, peers);
}

/** Whether a piece by these writers brings a seed that the document did not grow from. */
export function bringsOtherSeed(writers: readonly bigint[], document: readonly bigint[]) {
  if (!document.length) return false;
  const seeds = seedsAmong(document);
  return seedsAmong(writers).some((seed) => !seeds.includes(seed));
}

export const peersOf = (version: Uint8Array) => [...(readVersion(version)?.keys() ?? [])];

/** The stretches of one seed count as one. */
const seedsAmong = (peers: readonly bigint[]) => peers.filter(isSeed).map((peer) => peer >> 16n);

/** 48 bits that differ for different texts, unless somebody takes pains: two sums, mixed as they grow. */
function digest(text: string): bigint {
  let one = 0xdeadbeef;
  let two = 0x41c6ce57;
  for (let at = 0; at < text.length; at++) {
    const unit = text.charCodeAt(at);
    one = Math.imul(one ^ unit, 2654435761);
    two = Math.imul(two ^ unit, 1597334677);
  }
  one = Math.imul(one ^ (one >>> 16), 2246822507) ^ Math.imul(two ^ (two >>> 13), 3266489909);
  two = Math.imul(two ^ (two >>> 16), 2246822507) ^ Math.imul(one ^ (one >>> 13), 3266489909);
  return (BigInt(two >>> 0) << 16n) | BigInt((one >>> 0) & 0xffff);
}
