import { m365DriveHref, oneDriveFolderHref, oneDriveHref } from '#lib/core/routes/library.ts';
import type { SiteLibrary } from './listingAsk.ts';

/** Where a folder is listed; null is the top of the OneDrive or of the library. */
export function listingHref(library: SiteLibrary | null, folder: string | null): string {
  if (library) return m365DriveHref(library.siteId, library.driveId, { folder });
  return folder === null ? oneDriveHref() : oneDriveFolderHref(folder);
}
