import { readStoredChanges, storeChanges } from '../../changes/stored.ts';
import { UnreadableFile } from '../../office/unreadableFile.ts';
import type { SharedDocument } from '../../together/document.ts';
import { DOCUMENT } from './heldDocument.ts';

// A document of our own: the file that it began with, and what was changed in it since.

/** Load the library of shared documents first. Throws `UnreadableFile`. */
export function readDvo(bytes: Uint8Array): { source: Uint8Array; changes: SharedDocument } {
  const stored = readStoredChanges(DOCUMENT, bytes);
  const changes = stored?.source && stored.open();
  if (!stored?.source || !changes) throw new UnreadableFile('damaged', 'no document of ours');
  return { source: stored.source, changes };
}

export async function writeDvo(
  source: Uint8Array<ArrayBuffer>,
  changes: SharedDocument,
): Promise<Uint8Array> {
  // What is written while the digest is made belongs to the next one.
  const copy = changes.copy();
  const digest = new Uint8Array(await crypto.subtle.digest('SHA-256', source));
  return storeChanges({ copy: () => copy }, digest, source);
}
