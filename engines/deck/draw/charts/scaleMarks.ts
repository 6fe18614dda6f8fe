import type { Place } from '../../scene.ts';
import type { ChartLabel, ChartMark, Point } from './chartMarks.ts';
import { faintInkOf, mutedInkOf, valueText, type ChartRoom } from './chartStyle.ts';

const MOST_LINES = 4;
const ROUND = [1, 2, 2.5, 5, 10];

/**
 * Faint lines at round values, which stand on them, to read heights by. `low` and `top` are the values
 * at the edges, `drawn` what the values must not stand on if there is room beside it.
 */
export function scaleMarks(
  plot: Place,
  { chart, label: size, measure }: ChartRoom,
  { low, top }: { low: number; top: number },
  drawn: readonly ChartMark[],
): { lines: ChartMark[]; values: ChartLabel[] } {
  const most = Math.min(MOST_LINES, Math.max(1, plot.h / (2 * size)));
  const step = roundStep((top - low) / most);
  // The lower edge has a line of its own.
  const first = Math.floor(low / step + 1e-9) + 1;
  const last = Math.floor(top / step + 1e-9);
  const heights = Array.from({ length: last - first + 1 }, (_, order) => {
    const value = (first + order) * step;
    return { value, y: plot.y + plot.h * (1 - (value - low) / (top - low)) };
  });
  const graphs = drawn.flatMap((mark) => (mark.is === 'line' ? [mark.points] : []));
  const asShare = chart.stack === 'share' ? ({ ...chart, percent: 1 } as const) : chart;
  return {
    lines: heights.map(({ y }) => ({
      is: 'box',
      x: plot.x,
      y,
      w: plot.w,
      h: 1,
      colour: faintInkOf(chart),
    })),
    values: heights.map(({ value, y }) => {
      const text = valueText(value, asShare);
      // The highest line may lie at the edge of the plot.
      const middle = y - size < plot.y ? y + 0.6 * size : y - 0.6 * size;
      const wide = measure(text, size) + 4;
      const isCrossed = (x: number) =>
        graphs.some((points) => crosses(points, { x, y: middle - size / 2, w: wide, h: size }));
      const [left, right] = [plot.x, plot.x + plot.w];
      const isRight = isCrossed(left) && !isCrossed(right - wide);
      return {
        is: 'text',
        text,
        x: isRight ? right - 2 : left + 2,
        y: middle,
        align: isRight ? 'right' : 'left',
        size,
        colour: mutedInkOf(chart),
      };
    }),
  };
}

/** Whether a graph, whose points go from left to right, runs through a box. */
function crosses(points: readonly Point[], { x, y, w, h }: Place): boolean {
  return points.some(([toX, toY], order) => {
    const [fromX, fromY] = points[order - 1] ?? [toX, toY];
    if (toX < x || fromX > x + w) return false;
    const heightAt = (at: number) =>
      toX === fromX ? toY : fromY + ((toY - fromY) * (at - fromX)) / (toX - fromX);
    const ends = [heightAt(Math.max(fromX, x)), heightAt(Math.min(toX, x + w))];
    return Math.min(...ends) < y + h && Math.max(...ends) > y;
  });
}

/** The next round number that is not smaller. */
export function roundStep(least: number): number {
  const power = 10 ** Math.floor(Math.log10(least));
  return power * (ROUND.find((round) => round * power >= least * (1 - 1e-9)) ?? 10);
}
