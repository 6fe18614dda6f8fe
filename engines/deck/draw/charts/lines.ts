import type { Place } from '../../scene.ts';
import { scaleAcross } from './across.ts';
import type { ChartMark, Point } from './chartMarks.ts';
import { BASELINE, seriesColour, type ChartRoom } from './chartStyle.ts';
import { scaleMarks } from './scaleMarks.ts';
import { valueSpans } from './valueSpans.ts';

export function lines(plot: Place, room: ChartRoom): ChartMark[] {
  const { chart, k, label } = room;
  const bottom = plot.y + plot.h;
  const count = Math.max(2, ...chart.series.map(({ vals }) => vals.length));
  const { spans, ...ends } = valueSpans(chart);
  const across = scaleAcross(chart);
  const radius = Math.max(2 * k, 0.25 * label);
  const drawn = spans.flatMap((values, series): ChartMark[] => {
    const colour = seriesColour(chart, series);
    const at = (share: number, order: number): [number, number] => [
      plot.x + (plot.w * order) / (count - 1),
      bottom - plot.h * share,
    ];
    const { xs, joined } = chart.series[series] ?? {};
    const points = values.map(({ to }, order): Point => {
      const [x, y] = at(to, order);
      const place = xs?.[order];
      if (!across || place === undefined) return [x, y];
      return [plot.x + (plot.w * (place - across.from)) / (across.to - across.from), y];
    });
    if (points.length === 0) return [];
    const line: ChartMark = { is: 'line', points, colour };
    if (points.length === 1 || xs) {
      const dots = points.map(([x, y]): ChartMark => ({ is: 'dot', x, y, radius, colour }));
      return joined ? [line, ...dots] : dots;
    }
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
