import {
  ENTRY_RECORD,
  ENTRY_RECORD_SIZE,
  entryLength,
  findEndRecord,
  viewOf,
} from './zipRecords.ts';

const MOST_ENTRIES = 10_000;
const MOST_UNPACKED = 512 * 1024 * 1024;
/** Smaller entries may be packed as tightly as they like. */
const RATIO_FLOOR = 8 * 1024 * 1024;
const HIGHEST_RATIO = 200;

type Refused = 'not-a-zip' | 'zip64' | 'too-many-entries' | 'too-large' | 'ratio';
export type ArchiveCheck =
  { ok: true; entries: number; unpacked: number } | { ok: false; reason: Refused };

/** Judges an archive by what its directory says; `openZip` holds each entry to that when it is read. */
export function checkDocxArchive(bytes: Uint8Array): ArchiveCheck {
  const view = viewOf(bytes);
  const record = findEndRecord(view);
  if (record === undefined) return refused('not-a-zip');
  const entries = view.getUint16(record + 10, true);
  const size = view.getUint32(record + 12, true);
  const start = view.getUint32(record + 16, true);
  if (entries === 0xffff || size === 0xffffffff || start === 0xffffffff) return refused('zip64');
  if (entries > MOST_ENTRIES) return refused('too-many-entries');
  if (start + size > record) return refused('not-a-zip');

  let unpacked = 0;
  for (let entry = 0, at = start; entry < entries; entry += 1, at += entryLength(view, at)) {
    if (at + ENTRY_RECORD_SIZE > record || view.getUint32(at, true) !== ENTRY_RECORD) {
      return refused('not-a-zip');
    }
    const packedSize = view.getUint32(at + 20, true);
    const ownSize = view.getUint32(at + 24, true);
    if (packedSize === 0xffffffff || ownSize === 0xffffffff) return refused('zip64');
    unpacked += ownSize;
    if (unpacked > MOST_UNPACKED) return refused('too-large');
    if (ownSize >= RATIO_FLOOR && ownSize > HIGHEST_RATIO * Math.max(1, packedSize)) {
      return refused('ratio');
    }
  }
  return { ok: true, entries, unpacked };
}

const refused = (reason: Refused): ArchiveCheck => ({ ok: false, reason });
