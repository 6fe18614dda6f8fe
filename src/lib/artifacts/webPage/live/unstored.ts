import { PageDoc } from '@dovrane/engines/pages/pageDoc.ts';
import { VersionVector } from '@dovrane/engines/together/loro.ts';
import { readVersion, writeVersion } from '@dovrane/engines/together/version.ts';

/** What was written here into a file, and no room has. */
export interface Unstored {
  path: string;
  before: string;
  text: string;
}

/** `storedCount` is how many of the own changes are stored. */
export function unstoredIn(page: PageDoc, storedCount: number): Unstored[] {
  const { document } = page;
  const counts = new Map(readVersion(page.versionVector()));
  if ((counts.get(document.peer) ?? 0) <= storedCount) return [];
  counts.set(document.peer, storedCount);
  const version = new VersionVector(writeVersion(counts));
  const then = new PageDoc(document.branch(document.loro.vvToFrontiers(version)));
  version.free();
  const found = page.textPaths().flatMap((path): Unstored[] => {
    const [before, text] = [then.text(path) ?? '', page.text(path) ?? ''];
    return before === text ? [] : [{ path, before, text }];
  });
  then.free();
  return found;
}

/** Merges it with what others have stored since. */
export function writeAgain(page: PageDoc, unstored: readonly Unstored[]): void {
  for (const { path, before, text } of unstored) {
    page.noteCopy(path, before);
    // Others have removed the file: what was written there since brings it back.
    if (page.mergeFromCopy(path, text) === null && page.text(path) === null) {
      page.setText(path, text);
    }
  }
}
