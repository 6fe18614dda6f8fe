import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { guardUnsaved } from '#lib/bridge/device/unsavedWork.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { failureMessage } from '#lib/bridge/failures/failure.ts';
import { whenPersonGone } from '#lib/bridge/live/cloudSession.svelte.ts';
import type { FileInFolders } from '#lib/core/files/folderOfFiles.ts';
import { folderMaker } from './folderMaker.ts';
import { importFile, type ImportedFile, type ImportPlace } from './importFile.ts';

/** A file on its way into the library. */
export interface Import extends FileInFolders {
  id: number;
  place: ImportPlace;
  state: 'waiting' | 'running' | 'done' | 'failed';
  /** Why it failed. */
  error?: string;
}

/** Small files wait for the service, not for the line. */
const AT_ONCE = 3;

/** They go on while the person looks at other pages. */
let imports = $state.raw<readonly Import[]>([]);
let lastId = 0;
let stop = new AbortController();
let stopGuard = () => {};

export const importsUnderWay = (): readonly Import[] => imports;

const isOpen = ({ state }: Import) => state === 'waiting' || state === 'running';

/** Brings files in, and answers those that have arrived. What fails stays listed, to be tried again. */
export async function importFiles(
  files: readonly FileInFolders[],
  place: ImportPlace,
): Promise<ImportedFile[]> {
  const added = files.map((file): Import => {
    lastId += 1;
    return { ...file, id: lastId, place, state: 'waiting' };
  });
  // What has come is only of interest while others are on their way.
  imports = [...(imports.some(isOpen) ? imports : imports.filter(hasFailed)), ...added];
  return run(added);
}

export function importAgain(): Promise<ImportedFile[]> {
  const failed = imports.filter(hasFailed);
  for (const { id } of failed) change(id, { state: 'waiting' });
  return run(failed);
}

/** Takes everything off the list; what is on its way is called off. */
export function dismissImports(): void {
  stop.abort();
  stop = new AbortController();
  imports = [];
}

whenPersonGone(dismissImports);

const hasFailed = ({ state }: Import) => state === 'failed';

async function run(wanted: readonly Import[]): Promise<ImportedFile[]> {
  stopGuard();
  stopGuard = guardUnsaved(() => imports.some(isOpen));
  const { signal } = stop;
  const folderOf = folderMaker(getBridge());
  const queue = [...wanted];
  const arrived: ImportedFile[] = [];
  async function work() {
    for (let next = queue.shift(); next && !signal.aborted; next = queue.shift()) {
      const { id, file, folders, place } = next;
      change(id, { state: 'running' });
      try {
        const folderId = await folderOf(place, folders);
        arrived.push(await importFile(getBridge(), file, { ...place, folderId }, signal));
        change(id, { state: 'done' });
      } catch (failure) {
        if (!signal.aborted) change(id, { state: 'failed', error: reasonOf(failure) });
      }
    }
  }
  await Promise.all(Array.from({ length: AT_ONCE }, work));
  return arrived;
}

function change(id: number, news: Pick<Import, 'state' | 'error'>): void {
  imports = imports.map((one) => (one.id === id ? { ...one, ...news } : one));
}

/** Channels that answer a reason word it for people; what they throw is worded here. */
const reasonOf = (failure: unknown) =>
  failure instanceof Error && failure.name === 'Error'
    ? failureMessage(failure)
    : failureText(failure);
