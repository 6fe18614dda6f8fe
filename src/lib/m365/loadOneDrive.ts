/*
 * Loads the OneDrive folder named in the route, or passes null without one; it runs again when
 * DEP_M365_FILES is invalidated, as after a rename that met a changed item.
 */
import type { LoadEvent } from '@sveltejs/kit';
import { DEP_M365_FILES } from '#lib/core/loadKeys.ts';
import { loadMicrosoftFiles, type FilesData } from './files/loadMicrosoftFiles.ts';

type Load = Pick<LoadEvent<{ folder?: string }>, 'params' | 'url' | 'fetch' | 'depends'>;

export async function loadOneDrive({ params, url, fetch, depends }: Load): Promise<FilesData> {
  depends(DEP_M365_FILES);
  return loadMicrosoftFiles(fetch, params.folder ?? null, url, null);
}
