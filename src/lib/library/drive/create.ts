import { goto } from '$app/navigation';
import { toast } from '@dovrane/ui';
import type { Making } from '#lib/area/making.ts';
import { open } from '#lib/area/open.ts';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { libraryFolderHref } from '#lib/core/routes/library.ts';
import { currentLocale, translate } from '#lib/core/translate.svelte.ts';
import { refreshLibrary } from '../acts/runBulkAct.ts';
import type { ImportPlace } from './imports/importFile.ts';

let creating = false;

/** Begins something new in the open folder, and opens it. */
export async function createArtifact(
  { kind, format, titleKey }: Making,
  { folderId, projectId }: ImportPlace,
  template?: string,
): Promise<void> {
  if (!hasBridge() || creating) return;
  creating = true;
  try {
    const { id } = await getBridge().invoke('artifact:create', {
      kind,
      title: translate(titleKey),
      language: currentLocale(),
      ...(format && { format }),
      ...(template && { template }),
      ...(folderId && { folderId }),
      ...(projectId && { projectId }),
    });
    if (!id) throw new Error('no id returned');
    await open({ kind: 'artifact', id });
  } catch (failure) {
    const detail = failureText(failure);
    toast(translate('toasts.createFailed'), 'bad', undefined, { detail });
  } finally {
    creating = false;
  }
}

/** False when it could not be made; the person is told why. */
export async function createFolder(
  name: string,
  { folderId: parentFolderId, projectId }: ImportPlace,
): Promise<boolean> {
  try {
    const wish = { name, parentFolderId, projectId };
    const { folderId } = await getBridge().invoke('folder:create', wish);
    await refreshLibrary();
    // It may stand far down in the list, or on another page.
    const run = () => void goto(libraryFolderHref(folderId));
    toast(translate('library.folderMade', { name }), 'good', {
      label: translate('common.open'),
      run,
    });
    return true;
  } catch (failure) {
    const detail = failureText(failure);
    toast(translate('toasts.createFailed'), 'bad', undefined, { detail });
    return false;
  }
}
