import { tracksOf } from './columns.ts';

/**
 * Attaches to an empty row of the list. The rows of the list are grids of their own, which is what lets the browser leave
 * out those that are out of view; here the columns that fit their content get the width of the widest cell seen so far,
 * in every row alike.
 */
export function alignColumns(columns: string) {
  return (ruler: HTMLElement): (() => void) | undefined => {
    const list = ruler.parentElement;
    const widths = new FittingWidths(tracksOf(columns));
    if (!list || widths.isEmpty) return undefined;

    const grow = (side: Side, rows: readonly HTMLElement[]) => {
      if (widths.grow(side, measured(rows, side))) {
        list.style.setProperty('--ol-fit', widths.columns);
      }
    };
    const measure = (rows: Iterable<HTMLElement>) => {
      const drawn = [...rows].filter(isDrawn);
      if (drawn.length === 0 || getComputedStyle(ruler).getPropertyValue('--ol-stacked')) return;
      grow('most', drawn);
      if (widths.exceed(tracksIn(ruler))) grow('least', drawn);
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
/** A column that takes the room that is left, and asks for some in any case. */
const FILLS = /^minmax\((.+), *([\d.]+fr)\)$/;
/** So narrow it becomes before anything is cut off. */
const LEAST_FILLING = '8rem';
const ROW = '.ol-row, .ol-head';

/** What a column takes where there is room, and what it needs where there is not. */
type Side = 'most' | 'least';

/** Widths grow in steps of so many pixels, as each time all rows are laid out anew. */
const STEP = 8;

class FittingWidths {
  readonly #tracks: readonly string[];
  /** By the position of the track. */
  readonly #widths: Map<number, Record<Side, number>>;

  constructor(tracks: readonly string[]) {
    this.#tracks = tracks;
    const fitting = [...tracks.keys()].filter((index) => FITS_CONTENT.test(tracks[index] ?? ''));
    this.#widths = new Map(fitting.map((index) => [index, { most: 0, least: 0 }]));
  }

  get isEmpty(): boolean {
    return this.#widths.size === 0;
  }

  get columns(): string {
    return this.#tracks.map((track, index) => this.#columnOf(track, index)).join(' ');
  }

  #columnOf(track: string, index: number): string {
    const width = this.#widths.get(index);
    if (width?.most) return `minmax(${width.least}px, ${width.most}px)`;
    const [, least = '', most = ''] = FILLS.exec(track) ?? [];
    if (!(parseFloat(least) > 0)) return track;
    return `minmax(min(${least}, max(${LEAST_FILLING}, ${this.#left})), ${most})`;
  }

  /** What the other columns leave when they are as narrow as they can be. */
  get #left(): string {
    const others = this.#tracks.flatMap((track, index) => {
      const width = this.#widths.get(index);
      return width ? `${width.least}px` : /fr\)?$/.test(track) ? [] : track;
    });
    return ['100%', ...others, `${this.#tracks.length - 1}rem`].join(' - ');
  }

  grow(side: Side, rows: readonly (readonly number[])[]): boolean {
    const before = this.columns;
    for (const [index, width] of this.#widths) {
      const widest = Math.max(...rows.map((row) => row[index] ?? 0));
      width[side] = Math.max(width[side], Math.ceil(widest / STEP) * STEP);
    }
    return this.columns !== before;
  }

  /** Whether the columns would take more than they have. */
  exceed(room: readonly number[]): boolean {
    return [...this.#widths].some(([index, { most }]) => most > (room[index] ?? 0));
  }
}

/** Follows what can change the widths: rows that come into view, what stands in them, and the font. */
function watch(
  list: HTMLElement,
  measure: (rows: Iterable<HTMLElement>) => void,
  measureAll: () => void,
): () => void {
  const changes = new MutationObserver((records) => {
    const changed = records.flatMap(({ target }) => rowAround(target) ?? []);
    measure(new Set([...changed, ...newRows(records)]));
  });
  changes.observe(list, { subtree: true, childList: true, characterData: true });

  // The amber scheme has a face of its own.
  const scheme = new MutationObserver(measureAll);
  scheme.observe(document.documentElement, { attributeFilter: ['data-phosphore'] });
  document.fonts.addEventListener('loadingdone', measureAll);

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
    document.fonts.removeEventListener('loadingdone', measureAll);
    list.removeEventListener('contentvisibilityautostatechange', comes, true);
  };
}

/** As many as may be in view at once: those below say so themselves when they come. */
const IN_VIEW = 60;

const newRows = (records: readonly MutationRecord[]): HTMLElement[] =>
  records
    .flatMap(({ target, addedNodes }) => (rowAround(target) ? [] : [...addedNodes]))
    .filter((node) => node instanceof HTMLElement)
    .slice(0, IN_VIEW)
    .flatMap((node) => (node.matches(ROW) ? node : [...node.querySelectorAll<HTMLElement>(ROW)]))
    .slice(0, IN_VIEW);

function rowAround(node: Node): HTMLElement | null {
  const element = node instanceof Element ? node : node.parentElement;
  return element?.closest<HTMLElement>(ROW) ?? null;
}

/** Not left out by the browser. */
const isDrawn = (row: HTMLElement) =>
  (row.querySelector('.ol-name') ?? row).checkVisibility({ contentVisibilityAuto: true });

/** How wide the columns of each row would be by themselves. */
function measured(rows: readonly HTMLElement[], side: Side): number[][] {
  for (const row of rows) row.dataset['measured'] = side;
  const widths = rows.map(tracksIn);
  for (const row of rows) delete row.dataset['measured'];
  return widths;
}

const tracksIn = (row: HTMLElement): number[] =>
  getComputedStyle(row).gridTemplateColumns.split(' ').map(parseFloat);
