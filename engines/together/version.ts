/**
 * What a document knows: of each writer, how many operations. Equal knowledge gives equal bytes, which the
 * library's own form does not. The bytes are: how many writers, then by rising id each writer and twice the
 * count, all as LEB128 numbers. That is a form the library reads too.
 */
export type Version = Uint8Array<ArrayBuffer>;

/** Knows nothing; what is exported since it is everything. */
export const EMPTY_VERSION: Version = new Uint8Array([0]);

export function writeVersion(counts: ReadonlyMap<bigint, number>): Version {
  const known = [...counts].filter(([, count]) => count > 0);
  known.sort(([a], [b]) => (a < b ? -1 : 1));
  const bytes: number[] = [];
  writeNumber(bytes, BigInt(known.length));
  for (const [peer, count] of known) {
    writeNumber(bytes, peer);
    writeNumber(bytes, BigInt(count) * 2n);
  }
  return new Uint8Array(bytes);
}

/** Nothing when the bytes are no version. */
export function readVersion(version: Uint8Array): Map<bigint, number> | undefined {
  const found = versionIn(version);
  return found?.length === version.length ? found.counts : undefined;
}

/** The version that these bytes begin with, and how many of them it takes. */
export function versionIn(bytes: Uint8Array) {
  let at = 0;
  const readNumber = () => {
    let value = 0n;
    for (let shift = 0n; shift < 70n; shift += 7n) {
      const byte = bytes[at++];
      if (byte === undefined) return undefined;
      value |= BigInt(byte & 127) << shift;
      if (byte < 128) return value;
    }
    return undefined;
  };
  const counts = new Map<bigint, number>();
  const writers = readNumber();
  if (writers === undefined) return undefined;
  for (let left = writers; left > 0n; left -= 1n) {
    const peer = readNumber();
    const twice = readNumber();
    if (peer === undefined || twice === undefined || twice % 2n) return undefined;
    counts.set(peer, Number(twice / 2n));
  }
  return { counts, length: at };
}

/** Whether the first knows all that the second knows. */
export function versionHolds(version: Uint8Array, other: Uint8Array): boolean {
  const counts = readVersion(version);
  const others = readVersion(other);
  if (!counts || !others) return false;
  return [...others].every(([peer, count]) => (counts.get(peer) ?? 0) >= count);
}

/** What all of them know. */
export function commonVersion(versions: readonly Uint8Array[]): Version {
  const [first, ...others] = versions.map((version) => readVersion(version) ?? new Map());
  const common = [...(first ?? [])].map(([peer, count]): [bigint, number] => [
    peer,
    Math.min(count, ...others.map((other) => other.get(peer) ?? 0)),
  ]);
  return writeVersion(new Map(common));
}

function writeNumber(bytes: number[], value: bigint) {
  for (; value > 127n; value >>= 7n) bytes.push(Number(value & 127n) | 128);
  bytes.push(Number(value));
}
