import { loadBridge, type RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import type { UpTarget } from '#lib/library/libraryUpTarget.ts';
import { inTimeToOpen } from '#lib/loading/opensInTime.svelte.ts';
import { raiseAbsent } from '#lib/loading/pageError.ts';
import {
  microsoftConnections,
  REAUTHORIZED_QUERY,
  type Connection,
} from '../microsoftConnectorRoutes.ts';
import { readConnectionItems } from '../readConnectionItems.ts';
import type { MicrosoftListingAsk } from '../records.ts';
import { listingAskOf, type Query, type SiteLibrary } from './listingAsk.ts';
import { listingHref } from './listingHref.ts';
import { readListing, type Listed } from './readListing.ts';
import { pageReader } from './readPages.ts';

/** What a page of OneDrive or of a site lists. */
export interface MicrosoftFiles extends Listed {
  /** Names what is listed, however far it was read. */
  listing: string;
  ask: MicrosoftListingAsk;
  /** Null for the person's OneDrive. */
  library: SiteLibrary | null;
  accounts: readonly Connection[];
  /** Whether the person has just signed in there again; null when they have not tried. */
  reauthorized: boolean | null;
}

export interface FilesData {
  files: MicrosoftFiles | null;
  /** The way out of the open folder. */
  above: UpTarget | null;
  /** The listing, where it comes after the page has opened; null when its folder is not there. */
  late: Promise<{ files: MicrosoftFiles | null }> | null;
}

/** `library` is null for the person's OneDrive, and `folder` at the top. */
export async function loadMicrosoftFiles(
  fetch: typeof globalThis.fetch,
  folder: string | null,
  { searchParams: query }: { searchParams: Query },
  library: SiteLibrary | null,
): Promise<FilesData> {
  const asked = { folder, query, library };
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { files: null, above: null, late: null };
  const address = new URL(listingHref(library, folder), 'http://client');
  const { read, late } = await inTimeToOpen(
    address.pathname,
    readFiles(bridge, fetch, asked).then((files) => ({ files })),
  );
  if (!read) return { files: null, above: null, late };
  if (!read.files) raiseAbsent('folder');
  return { files: read.files, above: aboveOf(read.files), late: null };
}

function aboveOf({ folder, library }: MicrosoftFiles): UpTarget | null {
  return folder && { name: folder.name, up: listingHref(library, folder.parentItemId) };
}

interface Asked {
  folder: string | null;
  query: Query;
  library: SiteLibrary | null;
}

/** Null when the open folder is not there. */
async function readFiles(
  bridge: RouteBridge,
  fetch: typeof globalThis.fetch,
  { folder, query, library }: Asked,
): Promise<MicrosoftFiles | null> {
  const ask = listingAskOf(query, folder, library);
  const after = query.get('after') || null;
  const renewed = query.get(REAUTHORIZED_QUERY);
  const listing = JSON.stringify([library?.driveId, ask]);
  const [listed, connections] = await Promise.all([
    readListing(pageReader(bridge, ask, library), listing, after),
    readConnectionItems(fetch),
  ]);
  if (listed.refusal?.reason === 'not_found' && folder !== null) return null;
  return {
    ...listed,
    listing,
    ask,
    library,
    accounts: microsoftConnections(connections),
    reauthorized: renewed === null ? null : renewed === 'true',
  };
}
