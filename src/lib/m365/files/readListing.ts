import { maskModifiedBy } from '../m365Sharing.ts';
import type { M365ListingAnswer } from '../records.ts';
import { heldListingOf, holdListing, joinRows, type ListedPages } from './heldListing.ts';
import { readPages, type ReadPage } from './readPages.ts';

export type ListingRefusal = Omit<Extract<M365ListingAnswer, { ok: false }>, 'ok'>;

export interface Listed extends ListedPages {
  /** It begins somewhere in the middle. */
  continued: boolean;
  /** The cursor was too old, and the listing begins at its start. */
  restarted: boolean;
  refusal: ListingRefusal | null;
}

const NOTHING: ListedPages = {
  driveId: null,
  folder: null,
  rows: [],
  next: null,
  more: false,
  truncated: false,
};

/** The page that a cursor leads to, joined to those before it where they are known. */
export async function readListing(
  read: ReadPage,
  listing: string,
  after: string | null,
): Promise<Listed> {
  const held = heldListingOf(listing);
  // What is shown already is read anew from its start: anything in it may have changed.
  const shown = held?.after === after ? held : null;
  const before = after !== null && held?.pages.next === after ? held : null;
  let answer = await readPages(read, shown ? null : after, shown?.count);
  const restarted = !answer.ok && answer.reason === 'cursor_gone' && after !== null;
  if (restarted) answer = await readPages(read, null);
  if (!answer.ok) {
    const { reason, retryAfterSeconds } = answer;
    const told = { refusal: { reason, retryAfterSeconds }, continued: false, restarted: false };
    // Whoever reads on keeps what is there while the other side is only busy.
    if (before && isPassing(reason)) return { ...before.pages, ...told };
    holdListing(null);
    return { ...NOTHING, ...told };
  }
  const { items, ...page } = answer.data;
  const joins = restarted ? null : before;
  const rows = joinRows(joins?.pages.rows ?? [], items.map(maskModifiedBy));
  const pages = { ...page, rows };
  const count = (joins?.count ?? 0) + (shown?.count ?? 1);
  holdListing({ listing, after: restarted ? null : after, count, pages });
  const continued = after !== null && !restarted && !shown && !joins;
  return { ...pages, refusal: null, restarted, continued };
}

const isPassing = (reason: string) => reason === 'throttled' || reason === 'unavailable';
