import type { ListRequest } from '../channels.ts';
import {
  changeSelection,
  EMPTY_SELECTION,
  idsOfKeys,
  keepOrResetSelection,
  tickedKeys,
  type ChoiceMode,
  type ChosenIds,
  type SelectionState,
  type WholeList,
} from '../selection.ts';

interface ChosenFrom {
  /** Names the filter that the rows answer. */
  key: string;
  request: ListRequest;
  asOf: string | null;
  /** The keys of the rows that are shown. */
  visible: readonly string[];
  /** How many the list has. */
  total: number;
}

/** What is chosen in the drive: some rows, or all of a list that may be far longer than what is shown. */
export class DriveChoice {
  readonly #from: () => ChosenFrom;
  #made = $state.raw<SelectionState>(EMPTY_SELECTION);

  constructor(from: () => ChosenFrom) {
    this.#from = from;
  }

  readonly #now = $derived.by(() => {
    const { key } = this.#from();
    return keepOrResetSelection(this.#made, { list: key, key });
  });

  /** The keys of the ticked rows. What has left the list is no longer chosen. */
  readonly keys = $derived.by((): ReadonlySet<string> => {
    const { visible } = this.#from();
    return new Set(visible).intersection(tickedKeys(this.#now, visible));
  });

  get whole(): WholeList | null {
    return this.#now.whole;
  }

  /** Of a whole list, the rows that were taken out again. */
  get exceptions(): ChosenIds {
    return idsOfKeys(this.whole ? this.#now.keys : []);
  }

  /** Only for a whole list: how many it has without the exceptions. */
  readonly count = $derived.by(() =>
    this.#now.whole ? this.#from().total - this.#now.keys.size : undefined,
  );

  /** All that is shown is chosen, and there is more. */
  readonly canWiden = $derived.by(() => {
    const { visible, total, asOf } = this.#from();
    return (
      !this.whole && asOf !== null && this.keys.size === visible.length && total > visible.length
    );
  });

  choose(keys: ReadonlySet<string>, mode: ChoiceMode): void {
    const { whole, keys: taken } = this.#now;
    const { visible } = this.#from();
    this.#made = { ...this.#now, ...changeSelection(mode, keys, whole, visible, taken) };
  }

  widen(): void {
    const { request, asOf } = this.#from();
    if (asOf === null) return;
    this.#made = { ...this.#now, whole: { filter: request, asOf }, keys: new Set() };
  }
}
