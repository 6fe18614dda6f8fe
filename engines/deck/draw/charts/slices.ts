import type { Place } from '../../scene.ts';
import type { ChartMark } from './chartMarks.ts';
import { readableOn, sliceColour, type ChartRoom } from './chartStyle.ts';

const LEAST_NAMED = 0.06;
const HOLE = 0.55;

export function slices(plot: Place, { chart, label }: ChartRoom): ChartMark[] {
  const isRing = chart.kind === 'doughnut';
  const values = (chart.series[0]?.vals ?? []).map((value) => Math.max(0, value || 0));
  const total = values.reduce((sum, value) => sum + value, 0) || 1;
  const [x, y] = [plot.x + plot.w / 2, plot.y + plot.h / 2];
  const radius = Math.min(plot.w, plot.h) / 2;
  const drawn: ChartMark[] = [];
  const names: ChartMark[] = [];
  let from = -Math.PI / 2;
  for (const [order, value] of values.entries()) {
    const share = value / total;
    const to = from + share * 2 * Math.PI;
    const colour = sliceColour(chart, order);
    if (share > 0) drawn.push({ is: 'slice', x, y, radius, from, to, colour });
    if (share >= LEAST_NAMED) {
      const middle = (from + to) / 2;
      const away = radius * (isRing ? 0.78 : 0.62);
      names.push({
        is: 'text',
        text: `${Math.round(share * 100)}%`,
        align: 'center',
        size: label,
        x: x + away * Math.cos(middle),
        y: y + away * Math.sin(middle),
        colour: readableOn(colour),
        strong: true,
      });
    }
    from = to;
  }
  const ground = `#${chart.ground ?? 'ffffff'}`;
  const hole = { is: 'dot', x, y, radius: HOLE * radius, colour: ground } as const;
  return isRing ? [...drawn, hole, ...names] : [...drawn, ...names];
}
