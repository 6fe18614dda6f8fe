import type { Place, SceneChart } from '../../scene.ts';
import type { ChartLabel } from './chartMarks.ts';
import { mutedInkOf, valueText, type ChartRoom } from './chartStyle.ts';
import { roundStep } from './scaleMarks.ts';

/** The ends of the scale across; nothing for values that stand one after the other. */
export function scaleAcross({ series }: SceneChart): { from: number; to: number } | undefined {
  const all = series.flatMap(({ xs = [] }) => xs);
  if (all.length === 0) return undefined;
  const [from, to] = [Math.min(...all), Math.max(...all)];
  return to > from ? { from, to } : { from: from - 1, to: to + 1 };
}

const MOST = 6;

/** Round values below a plot whose points stand where they were measured. */
export function valuesAcross(
  { chart, label, w }: ChartRoom,
  { from, to }: { from: number; to: number },
) {
  const step = roundStep((to - from) / Math.max(1, Math.min(MOST, w / (5 * label))));
  const first = Math.ceil(from / step - 1e-9);
  const count = Math.floor(to / step + 1e-9) - first + 1;
  const below = (plot: Place): ChartLabel[] =>
    Array.from({ length: count }, (_, order) => {
      const value = (first + order) * step;
      return {
        is: 'text',
        text: valueText(value, { ...chart, percent: 0 }),
        x: plot.x + (plot.w * (value - from)) / (to - from),
        y: plot.y + plot.h + 4 + label / 2,
        align: 'center',
        size: label,
        colour: mutedInkOf(chart),
      };
    });
  return { height: label + 4, below };
}
