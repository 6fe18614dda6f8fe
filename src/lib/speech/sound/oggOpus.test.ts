/*
 * Writes Ogg files from packets of a given size and reads them back with a parser of its own.
 * `pagesOf` finds the end of a page from its segment table and compares the checksum before a test
 * looks at the fields.
 */
import { crc32 } from 'node:zlib';
import { expect, it } from 'vitest';
import { writeOggOpus } from './oggOpus.ts';
import { writeOggPage } from './oggPage.ts';

/** The pages of a file, read by the letter of RFC 3533. */
function pagesOf(file: Uint8Array) {
  const pages = [];
  for (let at = 0; at < file.length;) {
    // `at` counts from the start of the buffer, so the file must begin there too.
    const header = new DataView(file.buffer, at);
    const lacing = [...file.subarray(at + 27, at + 27 + header.getUint8(26))];
    const size = 27 + lacing.length + lacing.reduce((sum, segment) => sum + segment, 0);
    const bytes = file.slice(at, at + size);
    // The checksum is computed with its own four bytes as zero; `slice` made a copy, so the header
    // still has the stored value.
    bytes.fill(0, 22, 26);
    expect(header.getUint32(22, true)).toBe(checksumOf(bytes));
    pages.push({
      type: header.getUint8(5),
      granule: Number(header.getBigInt64(6, true)),
      sequence: header.getUint32(18, true),
      lacing,
    });
    at += size;
  }
  return pages;
}

/** Ogg's checksum is the usual one with every bit the other way round, and begins with nothing. */
function checksumOf(bytes: Uint8Array): number {
  const turned = (value: number, bits: number) =>
    Number.parseInt([...value.toString(2).padStart(bits, '0')].toReversed().join(''), 2);
  // zlib inverts the value at the start and at the end. Starting with all ones cancels the first,
  // the XOR below the second, and `>>> 0` keeps the result from being negative.
  const sum = crc32(
    bytes.map((byte) => turned(byte, 8)),
    0xff_ff_ff_ff,
  );
  return turned((sum ^ 0xff_ff_ff_ff) >>> 0, 32);
}

const write = (sizes: number[], preSkip = 0) =>
  pagesOf(
    writeOggOpus({
      packets: sizes.map((size) => new Uint8Array(size).fill(7)),
      samplesPer: sizes.map(() => 960),
      channels: 1,
      preSkip,
    }),
  );

it('counts the samples up to the end of each page, and marks the first and the last', () => {
  const pages = write(Array<number>(256).fill(10), 312);
  expect(pages.map(({ type }) => type)).toEqual([2, 0, 0, 4]);
  expect(pages.map(({ sequence }) => sequence)).toEqual([0, 1, 2, 3]);
  // A packet of 10 bytes takes one segment, so 255 fill the third page and the last one gets its
  // own.
  expect(pages.map(({ granule }) => granule)).toEqual([0, 0, 312 + 255 * 960, 312 + 256 * 960]);
});

it('ends a packet with a segment that is not full', () => {
  // 255 bytes need a closing 0, while 256 become 255 and 1.
  expect(write([255, 256, 3])[2]?.lacing).toEqual([255, 0, 255, 1, 3]);
});

it('writes only the headers of a silent file, and neither is the last page', () => {
  expect(write([]).map(({ type }) => type)).toEqual([2, 0]);
});

it('refuses what fits on no page', () => {
  // 65025 bytes fill 255 segments, and the closing 0 would be the 256th.
  expect(() => write([255 * 255])).toThrow('a packet of 65025 bytes needs a continued page');
  const packets = Array.from({ length: 256 }, () => new Uint8Array(1));
  const page = { headerType: 0, granule: 0, serial: 1, sequence: 0, packets };
  expect(() => writeOggPage(page)).toThrow('an Ogg page holds 255 segments at most, not 256');
});
