import { M365_DIRECTIONS, M365_KINDS, M365_SORTS, type MicrosoftListingAsk } from '../records.ts';

/** A document library of a site; the person's OneDrive is none. */
export interface SiteLibrary {
  siteId: string;
  driveId: string;
}

export type Query = Pick<URLSearchParams, 'get'>;

const LONGEST_SEARCH = 200;

/** What the address of a listing asks for, but for how far it was read. */
export function listingAskOf(
  query: Query,
  folder: string | null,
  library: SiteLibrary | null,
): MicrosoftListingAsk {
  const q = library ? '' : searchTextOf(query);
  const open = folder !== null && { folder };
  // The other side finds what fits best, in all folders.
  if (q !== '') return { ...open, ...(!open && { q }) };
  const sort = M365_SORTS.find((one) => one === query.get('sort'));
  const dir = M365_DIRECTIONS.find((one) => one === query.get('order'));
  const kind = M365_KINDS.find((one) => one === query.get('kind'));
  return { ...open, ...(sort && { sort }), ...(dir && { dir }), ...(kind && { kind }) };
}

export const searchTextOf = (query: Query) =>
  (query.get('q') ?? '').trim().slice(0, LONGEST_SEARCH);
