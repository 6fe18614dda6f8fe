import { childFoldersOf } from '../folders.svelte.ts';
import type { LibraryFolder } from '../records.ts';

/** A place that things can be moved to. */
export interface MovePlace {
  /** Null is the root. */
  folderId: string | null;
  name: string;
  /** How far below the root. */
  depth: number;
  /** It is being moved itself, or lies in what is. */
  carried: boolean;
}

interface Moving {
  projectId: string | null;
  /** The ids of the folders that are being moved. */
  moving: readonly string[];
  /** What the root is called. */
  rootName: string;
}

/** The root and all folders of a project, each after the one that it lies in. */
export function movePlaces(
  folders: readonly LibraryFolder[],
  { projectId, moving, rootName }: Moving,
): MovePlace[] {
  const below = (parent: string | null, depth: number, within: boolean): MovePlace[] =>
    childFoldersOf(folders, projectId, parent).flatMap(({ folderId, name }) => {
      const carried = within || moving.includes(folderId);
      return [{ folderId, name, depth, carried }, ...below(folderId, depth + 1, carried)];
    });
  return [{ folderId: null, name: rootName, depth: 0, carried: false }, ...below(null, 1, false)];
}
