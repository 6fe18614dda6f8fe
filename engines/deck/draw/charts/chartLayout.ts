import type { Place, SceneChart } from '../../scene.ts';
import { scaleAcross, valuesAcross } from './across.ts';
import { lyingBars, standingBars } from './bars.ts';
import type { ChartLabel, ChartMark, MeasureLabel } from './chartMarks.ts';
import {
  chartRoom,
  inkOf,
  isBars,
  isRound,
  lineHeight,
  mutedInkOf,
  seriesColour,
  sliceColour,
  type ChartRoom,
} from './chartStyle.ts';
import { lines } from './lines.ts';
import { slices } from './slices.ts';
import { wrapLabel } from './wrapLabel.ts';

/** All that a chart shows in its box. */
export function layOutChart(
  box: Place,
  chart: SceneChart,
  slideWidth: number,
  measure: MeasureLabel,
): ChartMark[] {
  const { x, y, w, h } = box;
  const whole = chartRoom(box, chart, slideWidth, measure);
  const title = titleOf(whole);
  const high = title ? 2 * title.size : 0;
  const room: ChartRoom = { ...whole, y: whole.y + high, h: whole.h - high };
  const legend = chart.legend === 0 ? { marks: [], height: 0 } : legendOf(room);
  const across = scaleAcross(chart);
  const names = across ? valuesAcross(room, across) : categoryNames(room);
  const { plot: own } = chart;
  const usual: Place = {
    x: room.x + 1.4 * room.margin,
    y: room.y + 0.5 * room.margin,
    w: room.w - 2 * room.margin,
    h: room.h - 0.5 * room.margin - legend.height - names.height,
  };
  const plot = own ? { x: x + own.x * w, y: y + own.y * h, w: own.w * w, h: own.h * h } : usual;
  const marks: ChartMark[] = title ? [title, ...legend.marks] : legend.marks;
  if (plot.w <= 6 || plot.h <= 6) return marks;
  if (isRound(chart)) return [...marks, ...slices(plot, room)];
  if (!isBars(chart)) return [...marks, ...lines(plot, room), ...names.below(plot)];
  if (chart.dir === 1) return [...marks, ...lyingBars(plot, room)];
  return [...marks, ...standingBars(plot, room), ...names.below(plot)];
}

function titleOf({ chart, x, y, w, label, measure }: ChartRoom): ChartLabel | undefined {
  const size = 1.2 * label;
  const [text] = wrapLabel(chart.title ?? '', w, 1, size, measure);
  if (!text) return undefined;
  return {
    is: 'text',
    text,
    x: x + w / 2,
    y: y + size,
    align: 'center',
    size,
    colour: inkOf(chart),
  };
}

interface LegendEntry {
  text: string;
  colour: string;
  width: number;
}

/** What the colours mean, in as many rows as that takes, while enough of the chart is left. */
function legendOf(room: ChartRoom): { marks: ChartMark[]; height: number } {
  const { chart, w, h, label, measure } = room;
  const names = isRound(chart)
    ? chart.cats.map((text, order) => ({ text, colour: sliceColour(chart, order) }))
    : chart.series.map(({ name }, order) => ({ text: name, colour: seriesColour(chart, order) }));
  const named = names.filter(({ text }) => text !== '');
  if (named.length === 0) return { marks: [], height: 0 };
  const around = 0.7 * label + 4 + label;
  const entriesIn = (most: number) =>
    named.map(({ text: name, colour }): LegendEntry => {
      const [text = ''] = wrapLabel(name, most - around + label, 1, label, measure);
      return { text, colour, width: around + measure(text, label) };
    });
  const step = lineHeight(label);
  const most = Math.max(1, Math.floor((0.3 * h) / step));
  const whole = inRows(entriesIn(w), w + label);
  const rows =
    whole.length <= most
      ? whole
      : inRows(entriesIn(w / Math.ceil(named.length / most) - label), w + label);
  const marks = rows.flatMap((row, at) => legendRow(row, (rows.length - 1 - at) * step, room));
  return { marks, height: label + 10 + (rows.length - 1) * step };
}

function inRows(entries: readonly LegendEntry[], most: number): LegendEntry[][] {
  const rows: LegendEntry[][] = [];
  let left = 0;
  for (const entry of entries) {
    const last = rows.at(-1);
    // Rounded, entries that fill a row could be wider than it.
    if (last && entry.width <= left + 0.01) last.push(entry);
    else {
      rows.push([entry]);
      left = most;
    }
    left -= entry.width;
  }
  return rows;
}

function legendRow(
  row: readonly LegendEntry[],
  above: number,
  { chart, x, y, w, h, label }: ChartRoom,
): ChartMark[] {
  const swatch = 0.7 * label;
  const total = row.reduce((sum, { width }) => sum + width, -label);
  const middle = y + h - 0.6 * label - above;
  let left = Math.max(x + 4, x + (w - total) / 2);
  return row.flatMap(({ text, colour, width }): ChartMark[] => {
    const at = left;
    left += width;
    return [
      { is: 'box', x: at, y: middle - swatch / 2, w: swatch, h: swatch, colour },
      {
        is: 'text',
        text,
        x: at + swatch + 4,
        y: middle,
        align: 'left',
        size: label,
        colour: mutedInkOf(chart),
      },
    ];
  });
}

/** The names below the plot. Where they would not fit, some are left out. */
function categoryNames({ chart, x, w, margin, label, measure }: ChartRoom) {
  const isBelow = !isRound(chart) && !(isBars(chart) && chart.dir === 1);
  const { cats } = chart;
  if (!isBelow || cats.every((name) => name === '')) return { height: 0, below: () => [] };
  const count = Math.max(cats.length, ...chart.series.map(({ vals }) => vals.length));
  const band = (w - 2 * margin) / count;
  const least = Math.max(1, Math.ceil((2.5 * label) / band));
  const namesAt = (every: number) =>
    cats.map((name, order) =>
      order % every === 0 ? wrapLabel(name, band * every - 4, 2, label, measure) : [],
    );
  const isWhole = (names: string[][]) =>
    names.every((lines, order) => lines.length === 0 || lines.join(' ') === cats[order]);
  const choices = [least, least + 1, 2 * least].map(namesAt);
  const shown = choices.find(isWhole) ?? choices[0] ?? [];
  const step = lineHeight(label);
  const most = Math.max(1, ...shown.map(({ length }) => length));
  // Points stand at the edges of the plot, bars within them. No name leaves the chart.
  const [first, apart] = isBars(chart)
    ? [band / 2, band]
    : [0, (w - 2 * margin) / (count - 1 || 1)];
  const inside = (middle: number, half: number) =>
    Math.max(x + half, Math.min(x + w - half, middle));
  const below = (plot: Place): ChartLabel[] =>
    shown.flatMap((texts, order) =>
      texts.map((text, line) => ({
        is: 'text',
        text,
        align: 'center',
        size: label,
        colour: mutedInkOf(chart),
        x: inside(plot.x + first + order * apart, measure(text, label) / 2),
        y: plot.y + plot.h + 4 + label / 2 + line * step,
      })),
    );
  return { height: label + 4 + (most - 1) * step, below };
}
