import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { m365ItemKey } from '#lib/bridge/wire/m365ItemKey.ts';
import { maskModifiedBy, type ListedItem } from '../m365Sharing.ts';
import { changeHeld, heldListingOf, holdListing, joinRows } from './heldListing.ts';
import type { MicrosoftFiles } from './loadMicrosoftFiles.ts';
import type { ListingRefusal } from './readListing.ts';
import { pageReader, readPages } from './readPages.ts';

/** Longer waits are left to the person. */
const PATIENCE_S = 60;

/** A listing as it was read, with what has changed on the page since. */
export class ShownFiles {
  readonly #read: () => MicrosoftFiles;
  #since = $state.raw<{ of: MicrosoftFiles; files: MicrosoftFiles }>();
  /** The rest of the folder is being read. */
  reading = $state(false);

  constructor(read: () => MicrosoftFiles) {
    this.#read = read;
  }

  readonly current = $derived.by(() => {
    const read = this.#read();
    return this.#since?.of === read ? this.#since.files : read;
  });

  #change(more: Partial<MicrosoftFiles>): void {
    this.#since = { of: this.#read(), files: { ...this.current, ...more } };
  }

  changeRows(change: (rows: readonly ListedItem[]) => readonly ListedItem[]): void {
    this.#change({ rows: change(this.current.rows) });
    changeHeld(this.current.listing, change);
  }

  /** True when all of the folder is there; else why not, undefined when the person has gone elsewhere. */
  async readRest(): Promise<true | ListingRefusal | undefined> {
    if (this.reading) return undefined;
    const { listing, ask, library } = this.current;
    const read = pageReader(getBridge(), ask, library);
    this.reading = true;
    try {
      while (this.current.next !== null) {
        const { next } = this.current;
        const answer = await readPages(read, next);
        if (this.current.listing !== listing || this.current.next !== next) return undefined;
        if (answer.ok) {
          const { items, ...page } = answer.data;
          const pages = { ...page, rows: joinRows(this.current.rows, items.map(maskModifiedBy)) };
          this.#change(pages);
          const held = heldListingOf(listing);
          if (held) holdListing({ ...held, pages, count: held.count + 1 });
        } else if (!(await isWorthWaiting(answer))) {
          return answer;
        }
      }
      return true;
    } finally {
      this.reading = false;
    }
  }
}

/** Sits out the wait that the other side asks for. */
async function isWorthWaiting({ reason, retryAfterSeconds }: ListingRefusal): Promise<boolean> {
  if (reason !== 'throttled' || retryAfterSeconds === null || retryAfterSeconds > PATIENCE_S) {
    return false;
  }
  await new Promise((resolve) => setTimeout(resolve, retryAfterSeconds * 1000));
  return true;
}

export const withoutRows = (keys: readonly string[]) => {
  const gone = new Set(keys);
  return (rows: readonly ListedItem[]) => rows.filter((item) => !gone.has(m365ItemKey(item)));
};

export const withRow = (renewed: ListedItem) => (rows: readonly ListedItem[]) =>
  rows.map((item) => (m365ItemKey(item) === m365ItemKey(renewed) ? renewed : item));
