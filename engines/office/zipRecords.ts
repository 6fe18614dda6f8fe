/** The records of a zip file: their first four bytes, read as a number, and the size of their fixed part. */
export const END_RECORD = 0x06054b50;
export const END_RECORD_SIZE = 22;
export const ENTRY_RECORD = 0x02014b50;
export const ENTRY_RECORD_SIZE = 46;
export const LOCAL_RECORD = 0x04034b50;
export const LOCAL_RECORD_SIZE = 30;
export const AFTER_DATA_RECORD = 0x08074b50;

/** A comment of at most 65,535 bytes can follow the end record. */
const SEARCH_WINDOW = END_RECORD_SIZE + 65_535;

export const viewOf = (bytes: Uint8Array) =>
  new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);

/** Where the end record begins. */
export function findEndRecord(view: DataView): number | undefined {
  const last = view.byteLength - END_RECORD_SIZE;
  for (let at = last; at >= Math.max(0, view.byteLength - SEARCH_WINDOW); at -= 1) {
    if (view.getUint32(at, true) === END_RECORD) return at;
  }
  return undefined;
}

/** How long an entry of the directory is, with its name, extra fields and comment. */
export function entryLength(view: DataView, at: number): number {
  const name = view.getUint16(at + 28, true);
  const extra = view.getUint16(at + 30, true);
  return ENTRY_RECORD_SIZE + name + extra + view.getUint16(at + 32, true);
}
