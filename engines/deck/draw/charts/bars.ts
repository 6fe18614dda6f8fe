import type { Place } from '../../scene.ts';
import type { ChartLabel, ChartMark } from './chartMarks.ts';
import {
  BASELINE,
  inkOf,
  lineHeight,
  mutedInkOf,
  readableOn,
  seriesColour,
  valueText,
  type ChartRoom,
} from './chartStyle.ts';
import { valueSpans, type ValueSpan } from './valueSpans.ts';
import { wrapLabel } from './wrapLabel.ts';

interface Bar extends ValueSpan {
  /** Along the categories. */
  start: number;
  thick: number;
  colour: string;
}

function barsAlong(length: number, { chart }: ChartRoom): { bars: Bar[]; band: number } {
  const count = Math.max(1, ...chart.series.map(({ vals }) => vals.length));
  const band = length / count;
  const place = (0.7 * band) / (chart.stack ? 1 : Math.max(1, chart.series.length));
  const bars = valueSpans(chart).spans.flatMap((spans, series) =>
    spans.map((span, order) => ({
      ...span,
      start: order * band + 0.15 * band + (chart.stack ? 0 : series * place),
      thick: 0.9 * place,
      colour: seriesColour(chart, series),
    })),
  );
  return { bars: bars.filter(({ value }) => value > 0), band };
}

export function standingBars(plot: Place, room: ChartRoom): ChartMark[] {
  const { label, chart } = room;
  const marks = barsAlong(plot.w, room).bars.flatMap(
    ({ start, thick, from, to, value, colour }) => {
      const h = plot.h * (to - from);
      const [x, y] = [plot.x + start, plot.y + plot.h * (1 - to)];
      const bar: ChartMark = { is: 'box', x, y, w: thick, h, colour };
      const isRoom = thick >= 0.7 * label && (!chart.stack || h >= label);
      if (!isRoom) return [bar];
      const middle = chart.stack ? y + h / 2 : y - 2 - label / 2;
      const place = { x: x + thick / 2, y: middle, align: 'center' } as const;
      return [bar, { ...valueLabel(value, colour, room), ...place }];
    },
  );
  const baseline = { x: plot.x, y: plot.y + plot.h, w: plot.w, h: 1 };
  return [...marks, { is: 'box', ...baseline, colour: BASELINE }];
}

export function lyingBars(plot: Place, room: ChartRoom): ChartMark[] {
  const { label, chart, measure, x: left, k } = room;
  const { bars, band } = barsAlong(plot.h, room);
  const marks = bars.flatMap(({ start, thick, from, to, value, colour }) => {
    const [x, y, w] = [plot.x + plot.w * from, plot.y + start, plot.w * (to - from)];
    const bar: ChartMark = { is: 'box', x, y, w, h: thick, colour };
    const text = valueLabel(value, colour, room);
    const width = measure(text.text, label);
    const isRoom = chart.stack ? width <= w : x + w + 3 + width <= room.x + room.w;
    if (thick < 0.7 * label || !isRoom) return [bar];
    const at = chart.stack ? x + (w - width) / 2 : x + w + 3;
    return [bar, { ...text, x: at, y: y + thick / 2, align: 'left' as const }];
  });
  const step = lineHeight(label);
  const width = Math.max(8 * k, plot.x - left - 3);
  const names = chart.cats.flatMap((name, order) => {
    const lines = wrapLabel(name, width, band >= 2 * step ? 2 : 1, label, measure);
    const middle = plot.y + (order + 0.5) * band;
    return lines.map((text, line): ChartLabel => {
      const y = middle + (line - (lines.length - 1) / 2) * step;
      return {
        is: 'text',
        text,
        x: plot.x - 3,
        y,
        align: 'right',
        size: label,
        colour: mutedInkOf(chart),
      };
    });
  });
  return [...marks, ...names];
}

/** Stands beside its bar, or on it where others follow. */
const valueLabel = (value: number, bar: string, { chart, label: size }: ChartRoom) => {
  const colour = chart.stack ? readableOn(bar) : inkOf(chart);
  return { is: 'text', text: valueText(value, chart), size, colour } as const;
};
