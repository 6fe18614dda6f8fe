const HEADER_BYTES = 27;
const CHECKSUM_AT = 22;
const MAX_SEGMENTS = 255;
const MAX_SEGMENT_BYTES = 255;

export const FIRST_PAGE = 2;
export const LAST_PAGE = 4;

export interface OggPage {
  /** `FIRST_PAGE`, `LAST_PAGE`, or 0 for those between them. */
  headerType: number;
  /** How many samples there are up to the end of this page. */
  granule: number;
  /** The same on all pages of a stream. */
  serial: number;
  sequence: number;
  packets: readonly Uint8Array[];
}

/** How many segments of a page a packet takes. */
export const segmentsOf = (packet: Uint8Array) => Math.floor(packet.length / MAX_SEGMENT_BYTES) + 1;

export const fitsOnPage = (segments: number) => segments <= MAX_SEGMENTS;

/** Writes a page of an Ogg file (RFC 3533). */
export function writeOggPage(page: OggPage): Uint8Array<ArrayBuffer> {
  const lacing = page.packets.flatMap(lacingOf);
  if (!fitsOnPage(lacing.length)) {
    throw new Error(`an Ogg page holds 255 segments at most, not ${lacing.length}`);
  }
  const size = page.packets.reduce((sum, packet) => sum + packet.length, 0);
  const bytes = new Uint8Array(HEADER_BYTES + lacing.length + size);
  const header = new DataView(bytes.buffer);
  bytes.set(new TextEncoder().encode('OggS'));
  header.setUint8(5, page.headerType);
  header.setBigInt64(6, BigInt(page.granule), true);
  header.setUint32(14, page.serial, true);
  header.setUint32(18, page.sequence, true);
  header.setUint8(26, lacing.length);
  bytes.set([...lacing, ...page.packets.flatMap((packet) => [...packet])], HEADER_BYTES);
  header.setUint32(CHECKSUM_AT, checksumOf(bytes), true);
  return bytes;
}

/** A packet ends with the first segment that is not full, which may be an empty one. */
function lacingOf(packet: Uint8Array): number[] {
  const full = Array<number>(segmentsOf(packet) - 1).fill(MAX_SEGMENT_BYTES);
  return [...full, packet.length % MAX_SEGMENT_BYTES];
}

/** What each byte adds to the checksum. */
const SHARES = Uint32Array.from({ length: 256 }, (_, byte) => {
  let share = byte << 24;
  for (let bit = 0; bit < 8; bit += 1) share = (share << 1) ^ (share < 0 ? 0x04c11db7 : 0);
  return share;
});

function checksumOf(bytes: Uint8Array): number {
  let sum = 0;
  for (const byte of bytes) sum = (sum << 8) ^ (SHARES[(sum >>> 24) ^ byte] ?? 0);
  return sum >>> 0;
}
