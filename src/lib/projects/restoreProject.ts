import { toast } from '@dovrane/ui';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { changeProject } from './changeProject.ts';

/** Brings an archived project back into the lists. */
export async function restoreProject(projectId: string): Promise<void> {
  try {
    await changeProject(projectId, { archived: false });
  } catch (failure) {
    toast(failureText(failure), 'bad');
  }
}
