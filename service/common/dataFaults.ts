/** SQLite's result codes for a full disk and for a damaged file. */
const FULL = 13;
const DAMAGED = 11;

/**
 * What the data folder suffers from, when that is why something failed: a sentence for the person,
 * who can do something about it. Undefined for any other error.
 */
export function dataFaultOf(error: unknown, folder: string): string | undefined {
  const code = sqliteCodeOf(error);
  const noRoom = error instanceof Error && 'code' in error && error.code === 'ENOSPC';
  if (noRoom || code === FULL) return `The disk with the data folder ${folder} is full.`;
  if (code === DAMAGED) return `The data file in ${folder} is damaged.`;
  return undefined;
}

/** Without the details that SQLite adds to some; 0 for any other error. */
export function sqliteCodeOf(error: unknown): number {
  return error instanceof Error && 'errcode' in error ? Number(error.errcode) & 0xff : 0;
}
