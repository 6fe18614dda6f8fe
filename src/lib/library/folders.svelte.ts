import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { coalesce } from '#lib/bridge/access/sharedRuns.ts';
import { onLive } from '#lib/bridge/live/hub.ts';
import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import type { LibraryFolder } from './records.ts';

/** The folders of the library, which pages and pickers share. */
export const folders = createStateSlot<readonly LibraryFolder[]>('folders', []);

export const foldersList = (): readonly LibraryFolder[] => folders.get();

/** Never rejects: the folders of before stay. */
export const refreshFolders = coalesce(async () => {
  if (!hasBridge()) return;
  try {
    folders.set(await getBridge().invoke('folder:list', {}));
  } catch (failure) {
    console.error('[folders] refresh failed', failure);
  }
});

/** Keeps the folders as the service has them, once somebody has asked for them. */
export function watchFolderEvents(): () => void {
  return onLive(['folder.changed', 'resync'], () => {
    if (folders.known) void refreshFolders();
  });
}

/** What lies directly in a folder, or at the root of a project or of the person's own library. */
export function childFoldersOf(
  all: readonly LibraryFolder[],
  projectId: string | null,
  parentFolderId: string | null,
): LibraryFolder[] {
  return all
    .filter((folder) => folder.projectId === projectId && folder.parentFolderId === parentFolderId)
    .toSorted((one, other) => one.position - other.position || one.name.localeCompare(other.name));
}

/** From the root down to the folder itself, as far as the folders are known. */
export function folderPathOf(
  all: readonly LibraryFolder[],
  folderId: string | null | undefined,
): LibraryFolder[] {
  const byId = new Map(all.map((folder) => [folder.folderId, folder]));
  const path = new Set<LibraryFolder>();
  let folder = byId.get(folderId ?? '');
  while (folder && !path.has(folder)) {
    path.add(folder);
    folder = byId.get(folder.parentFolderId ?? '');
  }
  return [...path].toReversed();
}
