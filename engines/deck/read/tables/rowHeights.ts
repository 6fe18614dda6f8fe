import type { SceneShape } from '../../scene.ts';
import { countLines, lineHeight } from './textSize.ts';

type Cell = Omit<SceneShape, 'id'>;

/** A hundredth of a point. */
const UNIT = 127;

/** Rows grow with their text. Files say how high they are at least, and often leave the rest to whoever shows them. */
export function rowHeights(
  written: readonly number[],
  widths: readonly number[],
  cells: readonly Cell[],
): number[] {
  const heights = [...written];
  for (const one of cells) {
    // What stands on end or covers several rows finds its room in them.
    if (one.cell?.rows !== 1 || one.vert) continue;
    const { row, column, columns } = one.cell;
    const width = widths.slice(column, column + columns).reduce((sum, next) => sum + next, 0);
    heights[row] = Math.max(heights[row] ?? 0, textHeight(one, width));
  }
  return heights;
}

function textHeight(cell: Cell, width: number): number {
  const { paras = [], lsp = [], spb = [], spa = [], ml = [], ins = [0, 0, 0, 0] } = cell;
  const heights = paras.map((runs, at) => {
    const spacing = lsp[at] ?? 100_000;
    const line = spacing < 0 ? -spacing : (lineHeight(runs) * spacing) / 100_000;
    const room = (width - ins[0] - ins[2] - (ml[at] ?? 0)) / UNIT;
    return countLines(runs, room) * line + (spb[at] ?? 0) + (spa[at] ?? 0);
  });
  return Math.round(ins[1] + ins[3] + heights.reduce((sum, one) => sum + one, 0) * UNIT);
}
