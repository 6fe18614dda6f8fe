import { deflateSync, inflateSync } from 'fflate';
import { crc32 } from './crc32.ts';
import { UnreadableFile } from './unreadableFile.ts';
import {
  AFTER_DATA_RECORD,
  END_RECORD,
  END_RECORD_SIZE,
  ENTRY_RECORD,
  ENTRY_RECORD_SIZE,
  entryLength,
  findEndRecord,
  LOCAL_RECORD,
  LOCAL_RECORD_SIZE,
  viewOf,
} from './zipRecords.ts';

/** An entry that stands in a file: both ranges are copied as they are when nobody changes it. */
interface Stored {
  /** Its record in the directory. */
  record: Uint8Array;
  /** Its local record, its packed content and what follows that. */
  body: Uint8Array;
  /** Its packed content. */
  packed: Uint8Array;
}

export interface ZipEntry {
  readonly name: string;
  /** What `isPacked` already, such as a film, is put in as it is. */
  readonly content: Stored | { bytes: Uint8Array; isPacked?: boolean };
}

const STORED = 0;
const DEFLATED = 8;
const ENCRYPTED = 1;
const SIZES_AFTER_DATA = 8;
const NAME_IN_UTF8 = 0x800;

/** The entries of a zip file, in the order of its directory. Nothing is unpacked yet. */
export function openZip(bytes: Uint8Array): ZipEntry[] {
  const view = viewOf(bytes);
  if (view.byteLength >= 4 && view.getUint32(0) === 0xd0cf11e0) {
    throw new UnreadableFile('encrypted-or-old');
  }
  const end = findEndRecord(view);
  if (end === undefined) throw new UnreadableFile('not-a-zip');
  const entries: ZipEntry[] = [];
  let at = view.getUint32(end + 16, true);
  for (let left = view.getUint16(end + 10, true); left > 0; left -= 1) {
    if (at + ENTRY_RECORD_SIZE > end || view.getUint32(at, true) !== ENTRY_RECORD) {
      throw new UnreadableFile('damaged', 'the directory breaks off');
    }
    const record = bytes.subarray(at, (at += entryLength(view, at)));
    entries.push({ name: nameIn(record), content: storedAt(bytes, record) });
  }
  return entries;
}

function nameIn(record: Uint8Array): string {
  const view = viewOf(record);
  const name = record.subarray(ENTRY_RECORD_SIZE, ENTRY_RECORD_SIZE + view.getUint16(28, true));
  return new TextDecoder().decode(name);
}

function storedAt(bytes: Uint8Array, record: Uint8Array): Stored {
  const entry = viewOf(record);
  const at = entry.getUint32(42, true);
  const view = viewOf(bytes);
  if (at + LOCAL_RECORD_SIZE > bytes.length || view.getUint32(at, true) !== LOCAL_RECORD) {
    throw new UnreadableFile('damaged', `${nameIn(record)} is not where the directory says`);
  }
  const from =
    at + LOCAL_RECORD_SIZE + view.getUint16(at + 26, true) + view.getUint16(at + 28, true);
  const to = from + entry.getUint32(20, true);
  if (to > bytes.length) throw new UnreadableFile('damaged', `${nameIn(record)} breaks off`);
  return {
    record,
    body: bytes.subarray(at, to + sizesAfter(view, to, entry)),
    packed: bytes.subarray(from, to),
  };
}

/** Programs that write as they pack put the sizes behind the content, with or without a mark before them. */
function sizesAfter(view: DataView, at: number, entry: DataView): number {
  if (!(entry.getUint16(8, true) & SIZES_AFTER_DATA)) return 0;
  const marked = at + 4 <= view.byteLength && view.getUint32(at, true) === AFTER_DATA_RECORD;
  return Math.min(marked ? 16 : 12, view.byteLength - at);
}

/** How many bytes an entry has once it is unpacked, as far as the directory states it. */
export function sizeOfEntry({ content }: ZipEntry): number {
  return 'bytes' in content ? content.bytes.length : viewOf(content.record).getUint32(24, true);
}

/** What an entry holds. It never unpacks more than the directory states. */
export function readEntry({ name, content }: ZipEntry): Uint8Array {
  if ('bytes' in content) return content.bytes;
  const { record, packed } = content;
  const view = viewOf(record);
  const method = view.getUint16(10, true);
  if (view.getUint16(8, true) & ENCRYPTED) throw new UnreadableFile('encrypted-or-old', name);
  const size = view.getUint32(24, true);
  const bytes = method === DEFLATED ? inflate(name, packed, size) : packed;
  if (method !== DEFLATED && method !== STORED) {
    throw new UnreadableFile('damaged', `${name} is packed in an unknown way`);
  }
  if (bytes.length !== size || crc32(bytes) !== view.getUint32(16, true)) {
    throw new UnreadableFile('damaged', `${name} holds something else than the directory says`);
  }
  return bytes;
}

function inflate(name: string, packed: Uint8Array, size: number): Uint8Array {
  try {
    return inflateSync(packed, { out: new Uint8Array(size) });
  } catch (error) {
    throw new UnreadableFile('damaged', `${name}: ${String(error)}`);
  }
}

/** A zip file of these entries, in their order. */
export function writeZip(entries: readonly ZipEntry[]): Uint8Array<ArrayBuffer> {
  const bodies: Uint8Array[] = [];
  const records: Uint8Array[] = [];
  let at = 0;
  for (const { name, content } of entries) {
    const { record, body } = 'bytes' in content ? pack(name, content) : content;
    const moved = record.slice();
    viewOf(moved).setUint32(42, at, true);
    bodies.push(body);
    records.push(moved);
    at += body.length;
  }
  const size = records.reduce((sum, { length }) => sum + length, 0);
  return joined([...bodies, ...records, endRecord(entries.length, size, at)]);
}

function pack(
  name: string,
  { bytes, isPacked = false }: { bytes: Uint8Array; isPacked?: boolean },
): Pick<Stored, 'record' | 'body'> {
  const packed = deflateSync(bytes, isPacked ? { level: 0 } : {});
  const named = new TextEncoder().encode(name);
  const [record, local] = [new Uint8Array(ENTRY_RECORD_SIZE), new Uint8Array(LOCAL_RECORD_SIZE)];
  viewOf(record).setUint32(0, ENTRY_RECORD, true);
  viewOf(record).setUint16(4, VERSION, true);
  viewOf(local).setUint32(0, LOCAL_RECORD, true);
  // From the version that unpacks it to the length of its name, both records say the same.
  for (const [view, at] of [
    [viewOf(record), 6],
    [viewOf(local), 4],
  ] as const) {
    view.setUint16(at, VERSION, true);
    view.setUint16(at + 2, NAME_IN_UTF8, true);
    view.setUint16(at + 4, DEFLATED, true);
    view.setUint16(at + 8, FIRST_DAY, true);
    view.setUint32(at + 10, crc32(bytes), true);
    view.setUint32(at + 14, packed.length, true);
    view.setUint32(at + 18, bytes.length, true);
    view.setUint16(at + 22, named.length, true);
  }
  return { record: joined([record, named]), body: joined([local, named, packed]) };
}

const VERSION = 20;
/** 1 January 1980, so that equal contents make equal files. */
const FIRST_DAY = 0x21;

function endRecord(entries: number, size: number, at: number): Uint8Array {
  const record = new Uint8Array(END_RECORD_SIZE);
  const view = viewOf(record);
  view.setUint32(0, END_RECORD, true);
  view.setUint16(8, entries, true);
  view.setUint16(10, entries, true);
  view.setUint32(12, size, true);
  view.setUint32(16, at, true);
  return record;
}

function joined(parts: readonly Uint8Array[]): Uint8Array<ArrayBuffer> {
  const whole = new Uint8Array(parts.reduce((sum, { length }) => sum + length, 0));
  let at = 0;
  for (const part of parts) {
    whole.set(part, at);
    at += part.length;
  }
  return whole;
}
