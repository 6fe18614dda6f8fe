import type { TrackItem } from '@dovrane/engines/goals/records.ts';

export type HowItem = Pick<TrackItem, 'id' | 'label' | 'planned'>;

export interface HowListOptions {
  /** Null when it was not stored. */
  writeHow(itemId: string, planned: TrackItem['planned']): Promise<TrackItem | null>;
  writeFocus?: ((focus: string) => Promise<boolean>) | undefined;
  onSaved(items: TrackItem[]): void;
  onOpened?(): void;
  onClosed?(): void;
}

/** Under this name stands what the week is about, among the items. */
export const FOCUS = 'focus';

const howOf = ({ planned }: HowItem) => planned.how ?? '';

/** The instructions of several items, and what this week is about, edited and saved in one go. */
export class HowListEdit {
  editing = $state(false);
  busy = $state(false);
  /** By item, as they are typed. */
  drafts = $state<Record<string, string>>({});
  /** What was not stored at the last try. */
  failed = $state.raw<readonly string[]>([]);

  readonly #options: HowListOptions;
  /** Whoever answers late finds out that the list was closed or opened again. */
  #generation = 0;
  #openingFocus: string | null = null;

  constructor(options: HowListOptions) {
    this.#options = options;
  }

  /** Left out, there is no focus to edit; null is one that says nothing yet. */
  open(items: readonly HowItem[], focus?: string | null): void {
    this.#generation += 1;
    this.#openingFocus = focus === undefined ? null : (focus ?? '');
    this.drafts = {
      ...Object.fromEntries(items.map((item) => [item.id, howOf(item)])),
      ...(focus !== undefined && { [FOCUS]: focus ?? '' }),
    };
    this.failed = [];
    this.editing = true;
    this.#options.onOpened?.();
  }

  cancel(): void {
    if (!this.busy) this.#close();
  }

  async save(items: readonly HowItem[]): Promise<void> {
    if (this.busy || !this.editing) return;
    const generation = this.#generation;
    const { writeHow, writeFocus, onSaved } = this.#options;
    const changed = items.flatMap((item) => {
      const how = this.drafts[item.id]?.trim();
      // An empty one takes the old one away.
      return how === undefined || how === howOf(item) ? [] : [{ id: item.id, planned: { how } }];
    });
    const focus = this.drafts[FOCUS]?.trim();
    const newFocus = focus === (this.#openingFocus ?? '') ? undefined : focus;
    const focusWrite = writeFocus && newFocus !== undefined ? () => writeFocus(newFocus) : null;
    if (changed.length === 0 && !focusWrite) return this.#close();

    this.busy = true;
    const [stored, isFocusStored] = await Promise.all([
      Promise.all(changed.map(({ id, planned }) => settled(() => writeHow(id, planned), null))),
      focusWrite ? settled(focusWrite, false) : true,
    ]);
    this.busy = false;
    onSaved(stored.filter((item) => item !== null));
    if (generation !== this.#generation) return;
    this.failed = [
      ...changed.filter((_, at) => stored[at] === null).map(({ id }) => id),
      ...(isFocusStored ? [] : [FOCUS]),
    ];
    if (this.failed.length === 0) this.#close();
    else if (focusWrite && isFocusStored) this.#openingFocus = newFocus ?? '';
  }

  #close(): void {
    this.#generation += 1;
    this.editing = false;
    this.drafts = {};
    this.failed = [];
    this.#openingFocus = null;
    this.#options.onClosed?.();
  }
}

/** A write that throws has failed like one that is refused; the list names it. */
async function settled<Value>(write: () => Promise<Value>, failed: Value): Promise<Value> {
  try {
    return await write();
  } catch {
    return failed;
  }
}
