import { checkDocxArchive } from '@dovrane/engines/office/archiveGuard.ts';
import { openZip } from '@dovrane/engines/office/zip.ts';
import { UnreadableFile } from '@dovrane/engines/office/unreadableFile.ts';
import { keepContent, readContent } from './contents.ts';

/** What an agent reads of a file that could not be opened beside the service, for whatever reason. */
export const UNREADABLE =
  'The file cannot be read: it is damaged, protected by a password, or holds more than can be read here.';

/** Where a stored file lies, for processes that have no database. */
export interface Lying {
  /** The data folder. */
  folder: string;
  sha256: string;
}

/** A file that was stored just now, and is nobody's yet. */
export interface Kept {
  sha256: string;
  size: number;
}

/** The bytes of an office file whose archive unpacks to no more than it should. Throws `UnreadableFile`. */
export function readOfficeFile(file: Lying): Uint8Array {
  const bytes = readContent(file, file.sha256);
  if (!bytes) throw new UnreadableFile('incomplete', 'the file is gone');
  checkArchive(bytes);
  return bytes;
}

/** Whether an archive unpacks to no more than it should. */
export const isInOrder = (bytes: Uint8Array): boolean => checkDocxArchive(bytes).ok;

export function checkArchive(bytes: Uint8Array): void {
  const check = checkDocxArchive(bytes);
  if (check.ok) return;
  // What is no archive at all has a reason of its own.
  openZip(bytes);
  throw new UnreadableFile('too-large', check.reason);
}

export function keepFile({ folder }: Pick<Lying, 'folder'>, bytes: Uint8Array): Kept {
  return { sha256: keepContent({ folder }, bytes), size: bytes.length };
}
