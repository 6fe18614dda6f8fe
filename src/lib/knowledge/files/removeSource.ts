import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureKind } from '#lib/bridge/failures/failure.ts';
import type { UploadPlace } from './pendingUploads.svelte.ts';
import { reloadFiles } from './reloadFiles.ts';

/** Takes a file from the agents of a project. Somebody may have done so already. */
export async function removeSource(
  { projectId, baseId }: UploadPlace,
  sourceId: string,
): Promise<void> {
  if (baseId === null) return;
  try {
    await getBridge().invoke('knowledgeSource:remove', { baseId, sourceId });
  } catch (failure) {
    if (failureKind(failure) !== 'not_found') throw failure;
  }
  await reloadFiles(projectId);
}
