import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import type { LibrarySelection } from '../listing.ts';
import type { LibraryFolder } from '../records.ts';
import { selectionPayload, type ChosenIds, type WholeList } from '../selection.ts';

/** The rows that an act is for, as what they stand for. */
export interface Picked {
  artifacts: readonly ArtifactRecord[];
  folders: readonly LibraryFolder[];
}

/** What an act is for, as the service is told and as the person reads it. */
export interface ActTarget {
  picked: Picked;
  select: readonly LibrarySelection[];
  /** With a whole list this is more than what was picked. */
  n: number;
  /** Is told which rows the service left as they were. */
  onkept?: ((keys: readonly string[]) => void) | undefined;
}

/** So many things can be named in one request. */
const MOST_NAMED = 500;

export function targetOf(picked: Picked, onkept?: ActTarget['onkept']): ActTarget {
  const artifactIds = picked.artifacts.map(({ artifactId }) => artifactId);
  const folderIds = picked.folders.map(({ folderId }) => folderId);
  const n = artifactIds.length + folderIds.length;
  return { picked, select: selectionsOf({ artifactIds, folderIds }), n, onkept };
}

/** As many selections as it takes to name all. */
export function selectionsOf({ artifactIds, folderIds }: ChosenIds): LibrarySelection[] {
  const longest = Math.max(artifactIds.length, folderIds.length);
  return Array.from({ length: Math.ceil(longest / MOST_NAMED) }, (_, index) => {
    const part = [index * MOST_NAMED, (index + 1) * MOST_NAMED] as const;
    return selectionPayload({
      artifactIds: artifactIds.slice(...part),
      folderIds: folderIds.slice(...part),
    });
  });
}

/** Everything that a list holds but for the exceptions, also what was never loaded. */
export function targetOfWhole(
  picked: Picked,
  { whole, except, n }: { whole: WholeList; except: ChosenIds; n: number },
  onkept?: ActTarget['onkept'],
): ActTarget {
  return { picked, select: [selectionPayload(except, whole)], n, onkept };
}
