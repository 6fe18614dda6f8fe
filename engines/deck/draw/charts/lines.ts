import type { Place } from '../../scene.ts';
import type { ChartMark } from './chartMarks.ts';
import { BASELINE, seriesColour, type ChartRoom } from './chartStyle.ts';
import { largestValue } from './largestValue.ts';

export function lines(plot: Place, { chart, k, label }: ChartRoom): ChartMark[] {
  const largest = largestValue(chart);
  const bottom = plot.y + plot.h;
  const count = Math.max(2, ...chart.series.map(({ vals }) => vals.length));
  const drawn = chart.series.flatMap(({ vals }, series): ChartMark[] => {
    const colour = seriesColour(chart, series);
    const points = vals.map((value, order): [number, number] => [
      plot.x + (plot.w * order) / (count - 1),
      bottom - (plot.h * Math.max(0, value || 0)) / largest,
    ]);
    const [first] = points;
    const last = points.at(-1);
    if (!first || !last) return [];
    if (points.length === 1) {
      const radius = Math.max(2 * k, 0.25 * label);
      return [{ is: 'dot', x: first[0], y: first[1], radius, colour }];
    }
    const line: ChartMark = { is: 'line', points, colour };
    if (chart.kind !== 'area') return [line];
    const corners: [number, number][] = [
      [last[0], bottom],
      [first[0], bottom],
    ];
    return [{ is: 'area', points: [...points, ...corners], colour }, line];
  });
  return [{ is: 'box', x: plot.x, y: bottom, w: plot.w, h: 1, colour: BASELINE }, ...drawn];
}
