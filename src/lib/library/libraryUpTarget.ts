import { hrefWith } from '@dovrane/ui/address/query.ts';
import { myArtifactsHref, sharedWithMeHref } from '#lib/core/routes/library.ts';
import type { LibraryFolder } from './records.ts';

/** What the page has loaded, as far as it tells where the person is. */
interface PlaceData {
  drive?: { folders: readonly LibraryFolder[] | null } | null;
  /** A folder that somebody has shared. */
  view?: { folder: { name: string } } | null;
  /** A folder that lies elsewhere. */
  above?: UpTarget | null;
}

export interface UpTarget {
  /** Of the folder that is shown. */
  name: string;
  /** One level up. */
  up: string;
}

/** The way out of the open folder; null where none is open. */
export function libraryUpTarget(
  address: URL,
  { drive, view, above }: PlaceData,
  known: readonly LibraryFolder[],
): UpTarget | null {
  if (address.pathname === myArtifactsHref()) {
    const id = address.searchParams.get('folder');
    const isOpen = ({ folderId }: LibraryFolder) => folderId === id;
    const folder = drive?.folders?.find(isOpen) ?? known.find(isOpen);
    if (!folder) return null;
    const up = { folder: folder.parentFolderId ?? undefined };
    return { name: folder.name, up: hrefWith(address, up, ['start', 'details']) };
  }
  if (view && address.pathname.startsWith(`${sharedWithMeHref()}/`)) {
    return { name: view.folder.name, up: sharedWithMeHref() };
  }
  return above ?? null;
}
