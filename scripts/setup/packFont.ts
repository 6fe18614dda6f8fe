import { promisify } from 'node:util';
import { brotliCompress, constants } from 'node:zlib';
import { tablesOf } from './renameFont.ts';

/** The last eight per cent would take fifty times as long. */
export const packed = (content: Buffer): Promise<Buffer> =>
  promisify(brotliCompress)(content, { params: { [constants.BROTLI_PARAM_QUALITY]: 6 } });

/**
 * As WOFF2, with its tables as they are. Rearranged, they would be a fifth smaller, and a first start would take seconds
 * longer.
 */
export async function packWoff2(font: Buffer): Promise<Buffer> {
  const tables = tablesOf(font);
  const content = await packed(Buffer.concat(tables.map((table) => table.content)));
  const directory = Buffer.concat(
    tables.map(({ tag, content }) =>
      Buffer.from([
        UNCHANGED.has(tag) ? 0xff : 0x3f,
        ...Buffer.from(tag),
        ...base128(content.length),
      ]),
    ),
  );
  const head = Buffer.alloc(48);
  const length = round4(head.length + directory.length + content.length);
  head.write('wOF2', 'latin1');
  head.writeUInt32BE(font.readUInt32BE(0), 4);
  head.writeUInt32BE(length, 8);
  head.writeUInt16BE(tables.length, 12);
  const unpacked = tables.reduce((sum, { content }) => sum + 16 + round4(content.length), 12);
  head.writeUInt32BE(unpacked, 16);
  head.writeUInt32BE(content.length, 20);
  return Buffer.concat([head, directory, content], length);
}

/** These two count as rearranged unless a file says otherwise. */
const UNCHANGED = new Set(['glyf', 'loca']);
const round4 = (length: number) => Math.ceil(length / 4) * 4;

/** Seven bits a byte; all but the last have the eighth. */
function base128(number: number): number[] {
  const bytes = [number & 0x7f];
  for (let rest = number >>> 7; rest > 0; rest >>>= 7) bytes.unshift((rest & 0x7f) | 0x80);
  return bytes;
}
