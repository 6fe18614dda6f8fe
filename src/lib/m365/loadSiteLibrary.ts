/*
 * Loads the files of one site library and, unless they are known already, starts reading the
 * site's libraries without waiting for them, so a slow answer there does not hold up the listing.
 */
import type { LoadEvent } from '@sveltejs/kit';
import { DEP_M365_FILES } from '#lib/core/loadKeys.ts';
import { loadMicrosoftFiles, type FilesData } from './files/loadMicrosoftFiles.ts';
import { knowsLibraries } from './knownLibraries.ts';
import { loadSite } from './loadSite.ts';

type Load = Pick<
  LoadEvent<{ siteId: string; driveId: string }>,
  'params' | 'url' | 'fetch' | 'depends'
>;

export async function loadSiteLibrary({ params, url, fetch, depends }: Load): Promise<FilesData> {
  depends(DEP_M365_FILES);
  const { siteId, driveId } = params;
  // For the name of the library, which the page can do without.
  if (!knowsLibraries(siteId)) void loadSite(siteId, fetch);
  // An empty folder parameter counts as none, which ?? would let through.
  const folder = url.searchParams.get('folder') || null;
  return loadMicrosoftFiles(fetch, folder, url, { siteId, driveId });
}
