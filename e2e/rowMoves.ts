import type { Page } from 'playwright';

export interface RowMoves {
  /** How often a row that was there stood elsewhere than one frame before. */
  count: number;
  /** The furthest, in pixels. */
  furthest: number;
}

/** Notes from now on where the rows of a conversation stand in each frame; gives what moved. */
export async function watchRows(page: Page): Promise<() => Promise<RowMoves>> {
  const moves = await page.evaluateHandle(noteMoves);
  return () => moves.jsonValue();
}

/** Runs in the page. */
function noteMoves(): RowMoves {
  const moves = { count: 0, furthest: 0 };
  let before = new Map<Element, number>();
  const look = () => {
    const now = new Map<Element, number>();
    for (const row of document.querySelectorAll('[data-feed]')) {
      const { top } = row.getBoundingClientRect();
      const far = Math.abs(top - (before.get(row) ?? top));
      // Less than a pixel is how browsers round.
      if (far >= 1) moves.count += 1;
      moves.furthest = Math.max(moves.furthest, far);
      now.set(row, top);
    }
    before = now;
    next();
  };
  // Once the frame is drawn, and before the next one begins.
  const next = () => requestAnimationFrame(() => setTimeout(look));
  next();
  return moves;
}
