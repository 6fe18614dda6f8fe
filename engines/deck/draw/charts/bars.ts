import type { Place } from '../../scene.ts';
import type { ChartLabel, ChartMark } from './chartMarks.ts';
import {
  BASELINE,
  INK,
  lineHeight,
  MUTED,
  seriesColour,
  valueText,
  type ChartRoom,
} from './chartStyle.ts';
import { largestValue } from './largestValue.ts';
import { wrapLabel } from './wrapLabel.ts';

interface Bar {
  /** Along the categories. */
  start: number;
  thick: number;
  value: number;
  colour: string;
}

function barsAlong(length: number, { chart }: ChartRoom): { bars: Bar[]; band: number } {
  const count = Math.max(1, ...chart.series.map(({ vals }) => vals.length));
  const band = length / count;
  const place = (0.7 * band) / Math.max(1, chart.series.length);
  const bars = chart.series.flatMap(({ vals }, series) =>
    vals.map((value, order) => ({
      start: order * band + 0.15 * band + series * place,
      thick: 0.9 * place,
      value,
      colour: seriesColour(chart, series),
    })),
  );
  // Bars below 0 are not drawn.
  return { bars: bars.filter(({ value }) => value > 0), band };
}

export function standingBars(plot: Place, room: ChartRoom): ChartMark[] {
  const { label, chart } = room;
  const largest = largestValue(chart);
  const marks = barsAlong(plot.w, room).bars.flatMap(({ start, thick, value, colour }) => {
    const h = (plot.h * value) / largest;
    const [x, y] = [plot.x + start, plot.y + plot.h - h];
    const bar: ChartMark = { is: 'box', x, y, w: thick, h, colour };
    if (thick < 0.7 * label) return [bar];
    const place = { x: x + thick / 2, y: y - 2 - label / 2, align: 'center' } as const;
    return [bar, { ...valueLabel(value, room), ...place }];
  });
  const baseline = { x: plot.x, y: plot.y + plot.h, w: plot.w, h: 1 };
  return [...marks, { is: 'box', ...baseline, colour: BASELINE }];
}

export function lyingBars(plot: Place, room: ChartRoom): ChartMark[] {
  const { label, chart, measure, x: left, k } = room;
  const largest = largestValue(chart);
  const { bars, band } = barsAlong(plot.h, room);
  const marks = bars.flatMap(({ start, thick, value, colour }) => {
    const w = (plot.w * value) / largest;
    const y = plot.y + start;
    const bar: ChartMark = { is: 'box', x: plot.x, y, w, h: thick, colour };
    const text = valueLabel(value, room);
    const isRoom = plot.x + w + 3 + measure(text.text, label) <= room.x + room.w;
    if (thick < 0.7 * label || !isRoom) return [bar];
    return [bar, { ...text, x: plot.x + w + 3, y: y + thick / 2, align: 'left' as const }];
  });
  const step = lineHeight(label);
  const width = Math.max(8 * k, plot.x - left - 3);
  const names = chart.cats.flatMap((name, order) => {
    const lines = wrapLabel(name, width, band >= 2 * step ? 2 : 1, label, measure);
    const middle = plot.y + (order + 0.5) * band;
    return lines.map((text, line): ChartLabel => {
      const y = middle + (line - (lines.length - 1) / 2) * step;
      return { is: 'text', text, x: plot.x - 3, y, align: 'right', size: label, colour: MUTED };
    });
  });
  return [...marks, ...names];
}

const valueLabel = (value: number, { chart, label: size }: ChartRoom) =>
  ({ is: 'text', text: valueText(value, chart), size, colour: INK }) as const;
