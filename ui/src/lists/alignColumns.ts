import { tracksOf } from './columns.ts';

/**
 * Attaches to an empty element that is as wide as the list around it. The rows of the list are grids of their own, which
 * is what lets the browser leave out those that are out of view; here the columns that fit their content get the width of
 * the widest cell seen so far, in every row alike.
 */
export function alignColumns(columns: string) {
  return (ruler: HTMLElement): (() => void) | undefined => {
    const list = ruler.parentElement;
    const widths = new FittingWidths(tracksOf(columns));
    if (!list || widths.isEmpty) return undefined;

    const measure = (rows: Iterable<HTMLElement>) => {
      const drawn = [...rows].filter(isDrawn);
      if (drawn.length === 0 || getComputedStyle(ruler).getPropertyValue('--ol-stacked')) return;
      if (widths.grow(naturalWidths(drawn))) list.style.setProperty('--ol-fit', widths.columns);
    };
    const measureAll = () => measure(list.querySelectorAll<HTMLElement>(ROW));
    // Its first report comes before the list is painted; stacked cells may later stand side by side again.
    const room = new ResizeObserver(measureAll);
    room.observe(ruler);

    const stopWatching = watch(list, measure, measureAll);
    return () => {
      room.disconnect();
      stopWatching();
      list.style.removeProperty('--ol-fit');
    };
  };
}

const FITS_CONTENT = /^(auto|min-content|max-content|fit-content)/;
const ROW = '.ol-row, .ol-head';

/** Widths grow in steps of so many pixels, as each time all rows are laid out anew. */
const STEP = 8;

class FittingWidths {
  readonly #tracks: readonly string[];
  /** By the position of the track. */
  readonly #widths: Map<number, number>;

  constructor(tracks: readonly string[]) {
    this.#tracks = tracks;
    const fitting = [...tracks.keys()].filter((index) => FITS_CONTENT.test(tracks[index] ?? ''));
    this.#widths = new Map(fitting.map((index) => [index, 0]));
  }

  get isEmpty(): boolean {
    return this.#widths.size === 0;
  }

  /** Where there is too little room, these columns shrink alike in every row. */
  get columns(): string {
    const widthOf = (index: number) => this.#widths.get(index);
    return this.#tracks
      .map((track, index) => (widthOf(index) ? `minmax(auto, ${widthOf(index)}px)` : track))
      .join(' ');
  }

  grow(rows: readonly (readonly number[])[]): boolean {
    const before = this.columns;
    for (const [index, width] of this.#widths) {
      this.#widths.set(index, Math.max(width, ...rows.map((row) => row[index] ?? 0)));
    }
    return this.columns !== before;
  }
}

/** Follows what can change the widths: rows that come into view, what stands in them, and the font. */
function watch(
  list: HTMLElement,
  measure: (rows: Iterable<HTMLElement>) => void,
  measureAll: () => void,
): () => void {
  const changes = new MutationObserver((records) =>
    measure(new Set(records.flatMap(({ target }) => rowAround(target) ?? []))),
  );
  changes.observe(list, { subtree: true, childList: true, characterData: true });

  // The amber scheme has a face of its own.
  const scheme = new MutationObserver(measureAll);
  scheme.observe(document.documentElement, { attributeFilter: ['data-phosphore'] });
  void document.fonts.ready.then(() => list.isConnected && measureAll());

  const coming = new Set<HTMLElement>();
  function comes({ target }: Event) {
    const row = target instanceof Element ? rowAround(target) : null;
    if (!row) return;
    // A task of its own, so that scrolling does not wait for it; the rows are not in sight yet.
    if (coming.size === 0) setTimeout(measureComing);
    coming.add(row);
  }
  function measureComing() {
    measure(coming);
    coming.clear();
  }
  list.addEventListener('contentvisibilityautostatechange', comes, true);

  return () => {
    changes.disconnect();
    scheme.disconnect();
    list.removeEventListener('contentvisibilityautostatechange', comes, true);
  };
}

function rowAround(node: Node): HTMLElement | null {
  const element = node instanceof Element ? node : node.parentElement;
  return element?.closest<HTMLElement>(ROW) ?? null;
}

/** Not left out by the browser. */
const isDrawn = (row: HTMLElement) =>
  (row.querySelector('.ol-name') ?? row).checkVisibility({ contentVisibilityAuto: true });

/** How wide the columns of each row would be by themselves. */
function naturalWidths(rows: readonly HTMLElement[]): number[][] {
  for (const row of rows) row.dataset['natural'] = '';
  const widths = rows.map((row) =>
    getComputedStyle(row)
      .gridTemplateColumns.split(' ')
      .map((width) => Math.ceil(parseFloat(width) / STEP) * STEP),
  );
  for (const row of rows) delete row.dataset['natural'];
  return widths;
}
