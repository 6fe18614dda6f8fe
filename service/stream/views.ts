import { readFileSync } from 'node:fs';
import { join } from 'node:path';

/** A lighthouse from all around: whole pictures, each compressed by itself, at equal steps of the way. */
export function readViews(): readonly Buffer[] {
  const file = readFileSync(join(import.meta.dirname, 'lighthouse.ivf'));
  const views: Buffer[] = [];
  let at = file.readUInt16LE(HEAD_SIZE_AT);
  while (at < file.length) {
    const begin = at + FRAME_HEAD;
    at = begin + file.readUInt32LE(at);
    views.push(file.subarray(begin, at));
  }
  return views;
}

/** Of an IVF file, in bytes. */
const HEAD_SIZE_AT = 6;
const FRAME_HEAD = 12;
