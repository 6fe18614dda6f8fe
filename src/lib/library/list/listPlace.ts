import { drawNow } from '@dovrane/ui';
import { scrollBoxOf } from '@dovrane/ui/threads/edgeScrolling.ts';
import { focusRow, keyAt, rowElement, rowElements } from './rowElements.ts';

/** Where a person was in a list. */
export interface ListPlace {
  top: number;
  /** The row that had the focus. */
  row: string | undefined;
  /** The first row in view, and how far it stood below the upper edge: browsers only guess how high all others are. */
  first?: { key: string; below: number } | undefined;
}

const boxOf = (list: HTMLElement) => scrollBoxOf(list) ?? document.documentElement;

export function placeInList(list: HTMLElement): ListPlace {
  const focused = document.activeElement;
  const box = boxOf(list);
  const first = box.scrollTop > 0 ? firstInView(list, box) : undefined;
  const key = keyAt(first ?? null);
  return {
    top: box.scrollTop,
    row: focused && list.contains(focused) ? keyAt(focused) : undefined,
    ...(first && key !== undefined && { first: { key, below: below(box, first) } }),
  };
}

/** As many rows as may be in view at once. */
const IN_VIEW = 48;
/** So long, what comes into view may turn out to be of another height than the browser had guessed. */
const SETTLES_MS = 1000;

export function returnToPlace(list: HTMLElement, { top, row, first }: ListPlace): void {
  if (row !== undefined) focusRow(list, row);
  const box = boxOf(list);
  const found = first && rowElement(list, first.key);
  if (!found) {
    box.scrollTop = top;
    return;
  }
  const rows = rowElements(list);
  const at = rows.indexOf(found);
  drawNow(rows.slice(at, at + IN_VIEW));
  stayAt(list, () => {
    if (found.isConnected) box.scrollTop += below(box, found) - first.below;
  });
}

/** Until the list has settled, or the person goes on. */
function stayAt(list: HTMLElement, settle: () => void): void {
  settle();
  // Hears of each change before it is painted.
  const heights = new ResizeObserver(settle);
  heights.observe(list);
  const stop = new AbortController();
  stop.signal.addEventListener('abort', () => heights.disconnect());
  const { signal } = stop;
  for (const type of ['wheel', 'pointerdown', 'keydown']) {
    addEventListener(type, () => stop.abort(), { signal, capture: true, passive: true });
  }
  setTimeout(() => stop.abort(), SETTLES_MS);
}

/** For another folder in the same list: the page stays, and so would how far it was scrolled. */
export function beginAtTop(list: HTMLElement): void {
  boxOf(list).scrollTop = 0;
}

/** How far an element stands below the upper edge of what is in view. */
function below(box: HTMLElement, element: Element): number {
  const edge = box === document.documentElement ? 0 : box.getBoundingClientRect().top;
  return element.getBoundingClientRect().top - edge;
}

/** To ask every row where it stands would lay out thousands. */
function firstInView(list: HTMLElement, box: HTMLElement): Element | undefined {
  const rows = rowElements(list);
  let [from, to] = [0, rows.length];
  while (from < to) {
    const middle = Math.floor((from + to) / 2);
    const row = rows[middle];
    if (row && below(box, row) < 0) from = middle + 1;
    else to = middle;
  }
  return rows[from];
}
