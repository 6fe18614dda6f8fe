import type { Place } from '../../scene.ts';
import type { ChartMark } from './chartMarks.ts';
import { BASELINE, seriesColour, type ChartRoom } from './chartStyle.ts';
import { scaleMarks } from './scaleMarks.ts';
import { valueSpans } from './valueSpans.ts';

export function lines(plot: Place, room: ChartRoom): ChartMark[] {
  const { chart, k, label } = room;
  const bottom = plot.y + plot.h;
  const count = Math.max(2, ...chart.series.map(({ vals }) => vals.length));
  const { spans, ...ends } = valueSpans(chart);
  const drawn = spans.flatMap((values, series): ChartMark[] => {
    const colour = seriesColour(chart, series);
    const at = (share: number, order: number): [number, number] => [
      plot.x + (plot.w * order) / (count - 1),
      bottom - plot.h * share,
    ];
    const points = values.map(({ to }, order) => at(to, order));
    const [first] = points;
    if (!first) return [];
    if (points.length === 1) {
      const radius = Math.max(2 * k, 0.25 * label);
      return [{ is: 'dot', x: first[0], y: first[1], radius, colour }];
    }
    const line: ChartMark = { is: 'line', points, colour };
    if (chart.kind !== 'area') return [line];
    const below = values.map(({ from }, order) => at(from, order)).toReversed();
    return [{ is: 'area', points: [...points, ...below], colour }, line];
  });
  const baseline: ChartMark = {
    is: 'box',
    x: plot.x,
    y: bottom,
    w: plot.w,
    h: 1,
    colour: BASELINE,
  };
  const scale = scaleMarks(plot, room, ends, drawn);
  return [...scale.lines, baseline, ...drawn, ...scale.values];
}
