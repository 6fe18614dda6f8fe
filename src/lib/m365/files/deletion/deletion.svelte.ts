import { invalidate } from '$app/navigation';
import { toast } from '@dovrane/ui';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { m365ItemKey } from '#lib/bridge/wire/m365ItemKey.ts';
import { DEP_M365_FILES } from '#lib/core/loadKeys.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import { changeHeld } from '../heldListing.ts';
import { withoutRows, type ShownFiles } from '../shownFiles.svelte.ts';
import {
  deleteMicrosoftItems,
  type Deletable,
  type DeletionOutcome,
  type KeptItem,
} from './deleteMicrosoftItems.ts';

interface Asked {
  /** Where the items were chosen. */
  listing: string;
  items: readonly Deletable[];
}

const ROWS_AT_ONCE = 50;

/** Deletes files and folders of a listing, once the person has said so. */
export class Deletion {
  readonly #files: ShownFiles;
  readonly #choose: (keys: ReadonlySet<string>) => void;
  #asked = $state.raw<Asked | null>(null);
  #last = $state.raw<{ listing: string; kept: readonly KeptItem[] } | null>(null);
  #stop: AbortController | undefined;
  /** How many were dealt with; null while nothing is being deleted. */
  done = $state<number | null>(null);

  constructor(files: ShownFiles, choose: (keys: ReadonlySet<string>) => void) {
    this.#files = files;
    this.#choose = choose;
  }

  /** What is asked about, or being deleted, in the listing that is shown. */
  readonly items = $derived.by(() =>
    this.#asked?.listing === this.#files.current.listing ? this.#asked.items : null,
  );
  /** What the last deletion in this listing has left there. */
  readonly kept = $derived.by(() =>
    this.#last?.listing === this.#files.current.listing ? this.#last.kept : [],
  );

  ask(items: readonly Deletable[]): void {
    if (this.done !== null) return;
    this.#asked = { listing: this.#files.current.listing, items };
  }

  /** A run that has begun ends with the files that are on their way to the bin. */
  cancel(): void {
    if (this.done === null) this.#asked = null;
    else this.#stop?.abort();
  }

  async confirm(): Promise<void> {
    if (!this.#asked || this.done !== null) return;
    const { listing, items } = this.#asked;
    this.done = 0;
    this.#stop = new AbortController();
    const outcome = await deleteMicrosoftItems(getBridge(), items, {
      signal: this.#stop.signal,
      onProgress: (done) => (this.done = done),
    });
    const gone = new Set(outcome.deleted);
    const left = items.map(m365ItemKey).filter((key) => !gone.has(key));
    if (this.#isShown(listing)) this.#choose(new Set(left));
    await this.#takeOut(listing, outcome.deleted);
    this.done = null;
    this.#asked = null;
    this.#last = { listing, kept: outcome.kept };
    tellDeleted(outcome);
    if (this.#isShown(listing)) await this.#bringUpToDate(outcome);
  }

  #isShown(listing: string): boolean {
    return this.#files.current.listing === listing;
  }

  /** A few rows at a time, the last ones first: thousands that go at once would hold up the page. */
  async #takeOut(listing: string, keys: readonly string[]): Promise<void> {
    for (let end = keys.length; end > 0; end -= ROWS_AT_ONCE) {
      if (!this.#isShown(listing)) return changeHeld(listing, withoutRows(keys.slice(0, end)));
      this.#files.changeRows(withoutRows(keys.slice(Math.max(0, end - ROWS_AT_ONCE), end)));
      await new Promise((resolve) => setTimeout(resolve));
    }
  }

  async #bringUpToDate({ kept }: DeletionOutcome): Promise<void> {
    const { next, rows } = this.#files.current;
    const goesOn = next !== null || rows.length === 0;
    if (goesOn) this.#choose(new Set());
    // What has changed there can only be deleted as it is now.
    if (goesOn || kept.some(({ reason }) => reason === 'changed')) {
      await invalidate(DEP_M365_FILES, true);
    }
  }
}

function tellDeleted({ deleted, recycleBinUrl }: DeletionOutcome): void {
  if (deleted.length === 0) return;
  const open = recycleBinUrl !== null && {
    label: translate('artifacts.microsoft.deletion.bin'),
    run: () => void window.open(recycleBinUrl, '_blank', 'noopener,noreferrer'),
  };
  const said = translate('artifacts.microsoft.deletion.done', { n: deleted.length });
  toast(said, 'good', open || undefined);
}
