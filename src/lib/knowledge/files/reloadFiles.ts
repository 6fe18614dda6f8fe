import { invalidate } from '$app/navigation';
import { DEP_KNOWLEDGE, depProjectFiles } from '#lib/core/loadKeys.ts';

/** Has every page that shows the files of a project read them again; what is open there stays open. */
export async function reloadFiles(projectId: string): Promise<void> {
  await Promise.all([
    invalidate(depProjectFiles(projectId), true),
    invalidate(DEP_KNOWLEDGE, true),
  ]);
}
