import { countOf, type SharedDocument } from '@dovrane/engines/together/document.ts';
import { readVersion, writeVersion, type Version } from '@dovrane/engines/together/version.ts';

/** How many changes were made in this document, here. */
export const ownCount = (document: SharedDocument | undefined) =>
  document ? countOf(document.loro, document.peer) : 0;

/** What the room knew: all but the own changes that have not reached it. */
export function roomVersion(
  document: SharedDocument | undefined,
  stored: number,
): Version | undefined {
  const counts = document && readVersion(document.version());
  return counts && writeVersion(counts.set(document.peer, stored));
}
