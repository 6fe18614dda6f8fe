import { crc32 } from './crc32.ts';
import { findEndRecord, viewOf } from './zipRecords.ts';

/** Tells files apart: the directory at an office file's end holds a checksum of each part. */
export function digestOf(bytes: Uint8Array): number {
  const view = viewOf(bytes);
  const end = findEndRecord(view) ?? 0;
  return crc32(bytes.subarray(view.getUint32(end + 16, true), end));
}
