import type { TableRecord } from '../records.ts';
import { pixels, readParagraph } from './content.ts';
import type { Press } from './laid.ts';
import { fitContent } from './onScreen.ts';
import { setRuns } from './setText.ts';

/** No word makes a column wider than this: it is cut instead. */
const MOST = 240;

/** How wide the columns of a table have to be for their longest words. */
export function leastWidths(press: Press, block: number, record: TableRecord): number[] {
  const { document } = press;
  const least = record.cols.map(() => 0);
  for (const { r, ci, cs, pad } of record.cells) {
    const [left, , right] = pad;
    const count = document.setCellScope(block, r, ci);
    const inside = Array.from({ length: count }, (_, index) => leastWidth(press, index));
    document.clearRenderScope();
    const needed = Math.min(MOST, Math.max(0, ...inside)) + pixels(left) + pixels(right);
    const own = least.slice(ci, ci + cs).reduce((sum, width) => sum + width, 0);
    // What several columns have together is missing in the last one.
    const last = ci + cs - 1;
    if (own < needed) least[last] = (least[last] ?? 0) + needed - own;
  }
  return least;
}

function leastWidth(press: Press, block: number): number {
  const { document, engine, defaultPx } = press;
  const kind = document.blockKind(block);
  if (kind === 'table') {
    const record: TableRecord = JSON.parse(document.tableGridJson(block));
    return leastWidths(press, block, record).reduce((sum, width) => sum + width, 0);
  }
  if (kind === 'unreadable') return MOST;
  const { runs, props } = fitContent(readParagraph(press, block), MOST);
  const words = runs.map((run) => ({
    ...run,
    t: run.t.replaceAll(/\s+/g, '\n').replaceAll(/[-/]/g, '$&\n'),
  }));
  setRuns(engine, words, { defaultPx, width: Infinity, scale: 1, line: 1 });
  return Math.ceil(engine.contentWidth()) + pixels(Math.max(0, props.indL));
}
