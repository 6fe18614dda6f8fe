import { loadM365Details, type M365ItemDetails } from './details/loadM365Details.ts';
import type { Query } from './files/listingAsk.ts';
import { resolveM365Link, type M365LinkRequest } from './link/resolveM365Link.ts';

export interface BesideListing {
  details: M365ItemDetails | null;
  /** A file that is to come into the library. */
  m365Link: M365LinkRequest | null;
}

interface Load {
  url: { searchParams: Query };
  fetch: typeof globalThis.fetch;
}

/** What the address shows beside a listing, or over it. The listing itself stays as it is. */
export async function loadBesideListing({ url, fetch }: Load): Promise<BesideListing> {
  const [details, m365Link] = await Promise.all([
    loadM365Details(fetch, url),
    resolveM365Link(fetch, url),
  ]);
  return { details, m365Link };
}
