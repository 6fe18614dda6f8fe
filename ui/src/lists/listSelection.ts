import { chosenState, ranged, toggled, type ChosenState } from './chosenIds.ts';
import { selectionKey } from './selectionKey.ts';

export interface SelectLabels {
  /** Read before the name of each row by its check box. */
  row: string;
  /** Names the check box that chooses all. */
  all: string;
}

/** What the owner of a list says about choosing. */
export interface SelectionProps {
  selectable?: boolean;
  /** Of the rows, in their order. */
  ids?: readonly string[];
  /** Replaced by a new set with every change. */
  selected?: ReadonlySet<string>;
  /** A row was held with a finger. */
  selecting?: boolean;
  /** Where the next range begins. */
  anchor?: string | undefined;
  onselect?: ((selected: ReadonlySet<string>) => void) | undefined;
  selectLabels?: SelectLabels;
  /** The form name of the check boxes. */
  name?: string | undefined;
}

/** What a list tells its rows and its head. */
export interface ListSelection {
  /** Something is chosen, or about to be. */
  readonly active: boolean;
  /** By finger: a row was held. */
  readonly selecting: boolean;
  readonly state: ChosenState;
  readonly labels: SelectLabels;
  /** The form name of the check boxes. */
  readonly name: string | undefined;
  /** Id of the element that holds `labels.row`. */
  readonly verbId: string;
  has: (id: string) => boolean;
  /** With `range`, everything from the row that was changed last changes too. */
  toggle: (id: string, range?: boolean) => void;
  all: () => void;
  hold: (id: string) => void;
  /** Draws a check box now and whenever the choice has changed, until the returned function is called. */
  follow: (draw: () => void) => () => void;
}

interface Options {
  ids: () => readonly string[];
  selected: () => ReadonlySet<string>;
  set: (selected: Set<string>) => void;
  selecting: () => boolean;
  setSelecting: (selecting: boolean) => void;
  anchor: () => string | undefined;
  setAnchor: (id: string | undefined) => void;
  active: () => boolean;
  labels: () => SelectLabels;
  name: () => string | undefined;
  verbId: string;
}

/** Chooses rows of a list whose owner keeps the chosen ids; every change is a new set. */
export function listSelection(options: Options) {
  const { ids, selected, set, anchor, setAnchor } = options;
  /** Whether Shift was held at the press; the click that follows may not say so. */
  let shift = false;
  /** Of every check box. */
  const drawings = new Set<() => void>();

  const selection: ListSelection = {
    get active() {
      return options.active();
    },
    get selecting() {
      return options.selecting();
    },
    get state() {
      return chosenState(selected(), ids());
    },
    get labels() {
      return options.labels();
    },
    get name() {
      return options.name();
    },
    verbId: options.verbId,
    has: (id) => selected().has(id),
    toggle(id, range = false) {
      set(range || shift ? ranged(selected(), ids(), anchor(), id) : toggled(selected(), id));
      setAnchor(id);
    },
    all() {
      const listed = new Set(ids());
      const clears = selection.state === 'all';
      set(clears ? selected().difference(listed) : selected().union(listed));
    },
    hold(id) {
      options.setSelecting(true);
      if (!selected().has(id)) set(toggled(selected(), id));
      setAnchor(id);
    },
    follow(draw) {
      draw();
      drawings.add(draw);
      return () => drawings.delete(draw);
    },
  };

  /** To be called in one effect of the list: with one for each row, choosing thousands of them would take long. */
  function redraw() {
    for (const draw of drawings) draw();
  }

  function leave() {
    setAnchor(undefined);
    options.setSelecting(false);
    if (selected().size > 0) set(new Set());
  }

  /** For key presses in the rows. */
  function onkey(event: KeyboardEvent) {
    shift = false;
    const wish = selectionKey(event, options.active());
    if (wish === 'leave') leave();
    const id = wish === 'toggle' ? rowOf(event.target) : undefined;
    if (id !== undefined) selection.toggle(id);
    if (wish === 'leave' || id !== undefined) event.preventDefault();
  }

  /** For key presses in the bar that goes with the selection. */
  function onbarkey(event: KeyboardEvent) {
    if (selectionKey(event, options.active()) !== 'leave') return;
    event.preventDefault();
    leave();
  }

  function onpointerdown({ shiftKey }: PointerEvent) {
    shift = shiftKey;
  }

  return { selection, redraw, leave, onkey, onbarkey, onpointerdown };
}

function rowOf(target: EventTarget | null): string | undefined {
  const row = target instanceof Element && target.closest<HTMLElement>('[data-select-id]');
  return row ? row.dataset['selectId'] : undefined;
}
