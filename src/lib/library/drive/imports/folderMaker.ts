import type { Bridge } from '#lib/bridge/access/bridge.ts';
import type { LibraryFolder } from '../../records.ts';
import type { ImportPlace } from './importFile.ts';

/**
 * Finds the folders that files of the device lie in, below a place of the library, and makes those that are missing,
 * each once however many files ask for it.
 */
export function folderMaker(bridge: Pick<Bridge, 'invoke'>) {
  let known: Promise<readonly LibraryFolder[]> | undefined;
  const made = new Map<string, Promise<string>>();

  async function find(name: string, parentFolderId: string | null, projectId: string | null) {
    known ??= bridge.invoke('folder:list', {});
    const there = (await known).find(
      (folder) =>
        folder.name === name &&
        folder.parentFolderId === parentFolderId &&
        folder.projectId === projectId,
    );
    const wish = { name, parentFolderId, projectId };
    return (there ?? (await bridge.invoke('folder:create', wish))).folderId;
  }

  return async function folderOf(
    { folderId, projectId }: ImportPlace,
    names: readonly string[],
  ): Promise<string | null> {
    let parent = folderId;
    for (const name of names) {
      const key = JSON.stringify([parent, name]);
      const folder = made.get(key) ?? find(name, parent, projectId);
      made.set(key, folder);
      parent = await folder;
    }
    return parent;
  };
}
