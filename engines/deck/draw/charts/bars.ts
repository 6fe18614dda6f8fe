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
import { scaleMarks } from './scaleMarks.ts';
import { valueSpans, type ValueSpan } from './valueSpans.ts';
import { wrapLabel } from './wrapLabel.ts';

interface Bar extends ValueSpan {
  /** Along the categories. */
  start: number;
  thick: number;
  colour: string;
}

interface Bars {
  bars: Bar[];
  /** The length of a category. */
  band: number;
  /** Where 0 is, as a share of the plot; above 0 when something lies below it. */
  zero: number;
  /** What the ends of the plot stand for. */
  ends: { low: number; top: number };
}

function barsAlong(length: number, { chart }: ChartRoom): Bars {
  const count = Math.max(1, ...chart.series.map(({ vals }) => vals.length));
  const band = length / count;
  const place = (0.7 * band) / (chart.stack ? 1 : Math.max(1, chart.series.length));
  const { spans, low, top } = valueSpans(chart);
  const bars = spans.flatMap((values, series) =>
    values.map((span, order) => ({
      ...span,
      start: order * band + 0.15 * band + (chart.stack ? 0 : series * place),
      thick: 0.9 * place,
      colour: seriesColour(chart, series),
    })),
  );
  return {
    bars: bars.filter(({ value }) => value !== 0),
    band,
    zero: -low / (top - low),
    ends: { low, top },
  };
}

export function standingBars(plot: Place, room: ChartRoom): ChartMark[] {
  const { label, chart, measure } = room;
  const { bars, zero, ends } = barsAlong(plot.w, room);
  const marks = bars.flatMap(({ start, thick, from, to, value, colour }): ChartMark[] => {
    const h = plot.h * Math.abs(to - from);
    const [x, y] = [plot.x + start, plot.y + plot.h * (1 - Math.max(from, to))];
    const bar: ChartMark = { is: 'box', x, y, w: thick, h, colour };
    const isRoom = thick >= 0.7 * label && (!chart.stack || h >= label);
    if (!isRoom) return [bar];
    const beside = value < 0 ? y + h + 2 + label / 2 : y - 2 - label / 2;
    const middle = chart.stack ? y + h / 2 : beside;
    const place = { x: x + thick / 2, y: middle, align: 'center' } as const;
    return [bar, { ...valueLabel(value, colour, room), ...place }];
  });
  const across = { is: 'box', x: plot.x, w: plot.w, h: 1 } as const;
  const baseline: ChartMark = { ...across, y: plot.y + plot.h, colour: BASELINE };
  const middle = { ...across, y: plot.y + plot.h * (1 - zero), colour: mutedInkOf(chart) };
  const drawn = [...marks, baseline, ...(zero === 0 ? [] : [middle])];
  if (marks.some(({ is }) => is === 'text')) return drawn;
  // No bar has room for its value.
  const { lines, values } = scaleMarks(plot, room, ends, []);
  const aside = values.map((value): ChartMark => {
    const isRoom = measure(value.text, label) + 3 <= plot.x - room.x;
    return isRoom ? { ...value, x: plot.x - 3, align: 'right' } : value;
  });
  return [...lines, ...drawn, ...aside];
}

export function lyingBars(plot: Place, room: ChartRoom): ChartMark[] {
  const { label, chart, measure, x: left, k } = room;
  const { bars, band, zero } = barsAlong(plot.h, room);
  const marks = bars.flatMap(({ start, thick, from, to, value, colour }) => {
    const [x, y] = [plot.x + plot.w * Math.min(from, to), plot.y + start];
    const w = plot.w * Math.abs(to - from);
    const bar: ChartMark = { is: 'box', x, y, w, h: thick, colour };
    const text = valueLabel(value, colour, room);
    const width = measure(text.text, label);
    const beside = value < 0 ? x - 3 - width : x + w + 3;
    const isInside = beside >= plot.x && beside + width <= room.x + room.w;
    const isRoom = chart.stack ? width <= w : isInside;
    if (thick < 0.7 * label || !isRoom) return [bar];
    const at = chart.stack ? x + (w - width) / 2 : beside;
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
  if (zero === 0) return [...marks, ...names];
  const line = { x: plot.x + plot.w * zero, y: plot.y, w: 1, h: plot.h };
  return [...marks, { is: 'box', ...line, colour: mutedInkOf(chart) }, ...names];
}

/** Stands beside its bar, or on it where others follow. */
const valueLabel = (value: number, bar: string, { chart, label: size }: ChartRoom) => {
  const colour = chart.stack ? readableOn(bar) : inkOf(chart);
  return { is: 'text', text: valueText(value, chart), size, colour } as const;
};
