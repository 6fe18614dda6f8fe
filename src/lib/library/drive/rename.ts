import { toast } from '@dovrane/ui';
import { renameArtifact } from '#lib/artifacts/renameArtifact.ts';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { refreshLibrary } from '../acts/runBulkAct.ts';
import { folderIdOfKey } from '../selection.ts';

/** Gives a row another name; false when it keeps the old one, and the person is told why. */
export async function renameRow(key: string, name: string): Promise<boolean> {
  const folderId = folderIdOfKey(key);
  try {
    if (folderId === null) {
      await renameArtifact(key, name);
    } else {
      await getBridge().invoke('folder:update', { folderId, patch: { name } });
      await refreshLibrary();
    }
    return true;
  } catch (failure) {
    const detail = failureText(failure);
    toast(translate('library.renameFailed'), 'bad', undefined, { detail });
    return false;
  }
}
