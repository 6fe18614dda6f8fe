/*
 * Holds the state of a listing page: its rows, what is ticked, which row is being renamed, and the
 * acts on offer. Data flows one way, from `files.current` through a map of items by key to the
 * written rows, the choice and the acts. Changes go back through `files`, `deletion` or the ticked
 * set, and the derived values follow. Rows carry just a key, so each act first finds its item in
 * the map, where it may be gone by then.
 */
import { page } from '$app/state';
import { toast } from '@dovrane/ui';
import { hrefWith } from '@dovrane/ui/address/query.ts';
import { pageZone } from '#lib/bridge/loads/zone.ts';
import { m365ItemKey } from '#lib/bridge/wire/m365ItemKey.ts';
import { currentLocale, t, translate } from '#lib/core/translate.svelte.ts';
import type { LibraryAct, LibraryRow } from '#lib/library/libraryRow.ts';
import { isDeletable } from './deletion/deleteMicrosoftItems.ts';
import { Deletion } from './deletion/deletion.svelte.ts';
import { siteNameOf } from '../knownSites.ts';
import type { ListedItem } from '../m365Sharing.ts';
import { refusalWords } from '../refusalWords.ts';
import { reportOpenedElsewhere } from '../reportOpenedElsewhere.ts';
import { hrefOfItem, itemRow } from './itemRow.ts';
import type { MicrosoftFiles } from './loadMicrosoftFiles.ts';
import { microsoftActsOn } from './microsoftActs.ts';
import { renameItem } from './renameItem.ts';
import { ShownFiles, withRow } from './shownFiles.svelte.ts';

/** What a listing shows and what is done there, for the page that draws it. */
export class FilesView {
  readonly files: ShownFiles;
  readonly deletion: Deletion;
  /**
   * Raw, so the set itself is not watched: replace it through `choose`, since adding to it in
   * place would update nothing. It may still hold keys of rows that have left; read `chosen` for
   * the real choice.
   */
  #ticked = $state.raw<ReadonlySet<string>>(new Set());
  /** The row whose name is being changed. */
  renaming = $state<string>();

  /**
   * The deletion gets a callback instead of the set, so it can change the choice without knowing
   * how it is kept.
   */
  constructor(read: () => MicrosoftFiles) {
    this.files = new ShownFiles(read);
    this.deletion = new Deletion(this.files, (keys) => this.choose(keys));
  }

  /**
   * The functions given to `$derived.by` run when the value is first read. That is after the
   * constructor has set `files`, which does not exist yet while the fields are initialised.
   */
  readonly #items = $derived.by(
    () => new Map(this.files.current.rows.map((item) => [m365ItemKey(item), item])),
  );

  // Each by itself: they stay the same while a long folder grows, and only its new rows are written.
  readonly #siteId = $derived.by(() => this.files.current.library?.siteId);
  readonly #driveId = $derived.by(() => this.files.current.driveId);
  readonly #zone = $derived(pageZone());
  /**
   * Yields a function with its own cache. While site, drive, zone and language stay the same, an
   * item object keeps its row object, so 50 more items cost 50 new rows. When one of them changes,
   * a new function with an empty cache writes all rows again.
   */
  readonly #written = $derived.by(() => {
    const [siteId, driveId] = [this.#siteId, this.#driveId];
    const library = siteId && driveId ? { siteId, driveId } : null;
    const writing = { t, locale: currentLocale(), zone: this.#zone, library, driveId };
    // Keyed by the item object, not its key: a renamed item that arrives as a new object is
    // written afresh, and items no longer listed can be collected.
    const rows = new WeakMap<ListedItem, LibraryRow>();
    return (item: ListedItem): LibraryRow => {
      const row = rows.get(item) ?? itemRow(item, writing);
      rows.set(item, row);
      return row;
    };
  });
  readonly rows = $derived.by(() => this.files.current.rows.map(this.#written));

  /** What is the same for all rows needs no column. */
  readonly saysAccess = $derived(this.rows.some(({ access }) => access));

  /** What has left the list is no longer chosen. */
  readonly chosen = $derived.by((): ReadonlySet<string> => {
    // A `Map` has the `size`, `has` and `keys` that `intersection` asks for, so no set of keys is
    // built. If 3 are ticked and 1 has left, the result is a new set of 2; if none has left, the
    // same set is returned and what depends on it does not run again.
    const left = this.#ticked.intersection(this.#items);
    return left.size === this.#ticked.size ? this.#ticked : left;
  });
  /** All that is shown is chosen, and the folder has more. */
  readonly canWiden = $derived.by(
    () => this.files.current.next !== null && this.chosen.size === this.rows.length,
  );

  choose(keys: ReadonlySet<string>): void {
    this.#ticked = keys;
  }

  /** Chooses the whole folder, once all of it was read. */
  async widen(): Promise<void> {
    // True means the rest was read. A refusal is told and leaves the choice as it was; another
    // falsy result changes and says nothing.
    const read = await this.files.readRest();
    // The keys are read after the wait, so they include the rows that were just added.
    if (read === true) this.choose(new Set(this.#items.keys()));
    else if (read) toast(translate(refusalWords(read.reason)), 'bad');
  }

  itemOf(key: string): ListedItem | undefined {
    return this.#items.get(key);
  }

  actsOn(rows: readonly Pick<LibraryRow, 'key'>[]): LibraryAct[] {
    const { library, driveId } = this.files.current;
    // Keys without an item are dropped, so acts are worked out for what is still listed.
    const items = rows.flatMap(({ key }) => this.#items.get(key) ?? []);
    return microsoftActsOn(items, {
      t,
      reading: this.files.reading,
      isDeletable: (item) => isDeletable(item, driveId),
      hrefOf: (item) => hrefOfItem(item, { library, driveId }),
      hrefWith: (members) => hrefWith(new URL(page.url.href), members),
      // Filtered again on the way to the dialog, so `deletion.ask` gets no item from another drive
      // or without a version.
      askToDelete: (chosen) =>
        this.deletion.ask(chosen.filter((item) => isDeletable(item, driveId))),
      // Just marks the row; the new name arrives later through `rename`.
      rename: (item) => (this.renaming = m365ItemKey(item)),
      opened: (item) => this.opened(item),
    });
  }

  opened(item: ListedItem): void {
    const siteId = this.files.current.library?.siteId;
    const site = siteId === undefined ? null : { siteId, name: siteNameOf(siteId) };
    // Not awaited: opening the item does not wait for the report.
    void reportOpenedElsewhere(item, site);
  }

  /**
   * A `name` of null ends the renaming without a change.
   */
  async rename({ key }: LibraryRow, name: string | null): Promise<void> {
    // Cleared before anything else, so the field closes whether the renaming succeeds, fails or is
    // given up.
    this.renaming = undefined;
    const item = this.#items.get(key);
    if (name === null || !item || !isDeletable(item, this.files.current.driveId)) return;
    const renamed = await renameItem(item, name);
    // Without a renamed item the list keeps the old row.
    if (renamed) this.files.changeRows(withRow(renamed));
  }
}
