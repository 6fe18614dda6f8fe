import { viewOf } from './zipRecords.ts';

/** For four bytes at once: what each of them does to the sum when others still follow. */
const TABLE = new Uint32Array(4 * 256);
for (let at = 0; at < TABLE.length; at += 1) {
  let rest = at < 256 ? at : (TABLE[at - 256] ?? 0);
  for (let bit = 0; bit < 8; bit += 1) rest = (rest >>> 1) ^ (rest & 1 ? 0xedb88320 : 0);
  TABLE[at] = rest;
}

/** The checksum of zip entries and pictures. */
export function crc32(bytes: Uint8Array): number {
  const view = viewOf(bytes);
  const { length } = bytes;
  let sum = 0xffffffff;
  let at = 0;
  for (; at + 4 <= length; at += 4) {
    sum ^= view.getUint32(at, true);
    sum =
      (TABLE[768 + (sum & 0xff)] ?? 0) ^
      (TABLE[512 + ((sum >>> 8) & 0xff)] ?? 0) ^
      (TABLE[256 + ((sum >>> 16) & 0xff)] ?? 0) ^
      (TABLE[sum >>> 24] ?? 0);
  }
  for (; at < length; at += 1) {
    sum = (sum >>> 8) ^ (TABLE[(sum ^ view.getUint8(at)) & 0xff] ?? 0);
  }
  return ~sum >>> 0;
}
