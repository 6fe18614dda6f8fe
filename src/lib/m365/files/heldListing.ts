import { m365ItemKey } from '#lib/bridge/wire/m365ItemKey.ts';
import type { ListedItem } from '../m365Sharing.ts';
import type { OpenFolder } from '../records.ts';

/** As much of a listing as was read. */
export interface ListedPages {
  /** The drive that is listed; items of others are not changed from here. */
  driveId: string | null;
  folder: OpenFolder | null;
  rows: readonly ListedItem[];
  /** The cursor of the next page. */
  next: string | null;
  more: boolean;
  /** The other side lists no more of what there is. */
  truncated: boolean;
}

/** The listing that was read last, with all its pages joined to one. */
export interface HeldListing {
  /** Names what is listed. */
  listing: string;
  /** The cursor in the address that shows it; null for the first page alone. */
  after: string | null;
  /** Of its pages. */
  count: number;
  pages: ListedPages;
}

let held: HeldListing | null = null;

export const holdListing = (listing: HeldListing | null) => void (held = listing);

export const heldListingOf = (listing: string) => (held?.listing === listing ? held : null);

/** What was deleted or renamed since is so when further pages are joined. */
export function changeHeld(
  listing: string,
  change: (rows: readonly ListedItem[]) => readonly ListedItem[],
): void {
  if (held?.listing !== listing) return;
  held = { ...held, pages: { ...held.pages, rows: change(held.pages.rows) } };
}

/** Files move while a listing is read: one that was there already does not come twice. */
export function joinRows(...pages: (readonly ListedItem[])[]): readonly ListedItem[] {
  return [...new Map(pages.flat().map((item) => [m365ItemKey(item), item])).values()];
}
