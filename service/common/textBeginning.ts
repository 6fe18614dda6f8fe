import { buffer } from 'node:stream/consumers';
import { streamContent } from './contents.ts';
import type { Service } from './service.ts';

/** In bytes. Of a longer text, pages get the beginning. */
export const MOST_TEXT = 2_000_000;

/** As much of a text as pages get; it ends with a line, unless it has a single one. */
export async function textBeginning(service: Service, sha256: string): Promise<Buffer> {
  const part = await buffer(streamContent(service, sha256, { end: MOST_TEXT - 1 }));
  if (part.length < MOST_TEXT) return part;
  const lineEnd = lineEndOf(part);
  let last = part.lastIndexOf(lineEnd);
  // In a text of wide characters, two halves of others may look like one.
  while (last > 0 && last % lineEnd.length !== 0) last = part.lastIndexOf(lineEnd, last - 1);
  return last > 0 ? part.subarray(0, last + lineEnd.length) : part;
}

/** Texts say at their beginning that their characters have two bytes. */
function lineEndOf(text: Buffer): Buffer {
  if (text[0] === 0xff && text[1] === 0xfe) return Buffer.of(0x0a, 0);
  return text[0] === 0xfe && text[1] === 0xff ? Buffer.of(0, 0x0a) : Buffer.of(0x0a);
}
