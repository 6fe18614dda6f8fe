/** Where somebody reads in a conversation: a row, and how far below the top of the view it begins. */
export interface ReadingPlace {
  row: string;
  top: number;
}

/** Undefined where there is no row yet. */
export function readingPlace(scroller: Element): ReadingPlace | undefined {
  const view = scroller.getBoundingClientRect();
  for (const row of rowsIn(scroller)) {
    const { top, bottom } = row.getBoundingClientRect();
    const name = nameOf(row);
    if (bottom > view.top && name !== undefined) return { row: name, top: top - view.top };
  }
  return undefined;
}

/** Rows out of sight have the heights that they will have only once they are near: it takes some frames. */
const MOST_FRAMES = 20;

/** Leads back to a place; gives how to break that off. */
export function returnTo({ row: name, top }: ReadingPlace, scroller: Element): () => void {
  let frame = 0;
  let still = 0;
  const row = rowsIn(scroller).find((one) => nameOf(one) === name);
  const go = (frames: number) => {
    if (!row?.isConnected) return;
    const moved = row.getBoundingClientRect().top - scroller.getBoundingClientRect().top - top;
    still = Math.abs(moved) < 1 ? still + 1 : 0;
    scroller.scrollTop += moved;
    if (still < 3 && frames > 1) frame = requestAnimationFrame(() => go(frames - 1));
  };
  go(MOST_FRAMES);
  return () => cancelAnimationFrame(frame);
}

function rowsIn(scroller: Element): Element[] {
  return [...scroller.querySelectorAll('[data-feed]')];
}

/** A comment before each row tells which one it is. */
function nameOf(row: Element): string | undefined {
  for (const node of row.childNodes) {
    if (node instanceof Comment && node.data.startsWith('feed:')) return node.data;
  }
  return undefined;
}
