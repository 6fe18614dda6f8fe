import type { FlowProps } from '@dovrane/engines/lessons/flow/blocks.ts';
import type { SceneChart } from '@dovrane/engines/deck/scene.ts';
import { coloursBeside, type DrawnColours } from '../../look/drawnColours.ts';

type Chart = FlowProps<'chart'>;

const KINDS = ['pie', 'doughnut', 'line', 'scatter', 'radar', 'area'] as const;

export const hasFigures = ({ series }: Chart): boolean =>
  series.some(({ vals }) => vals.some((value) => value.trim() !== '' && valueOf(value) !== null));

/** The same record as on slides, in the colours of a theme. */
export function chartFigure(chart: Chart, colours: DrawnColours, width: number): SceneChart {
  const { kind, cats, series } = chart;
  const bare = (colour: string) => colour.replace('#', '');
  const slices = countOf(chart);
  const own = coloursBeside(colours, Math.max(slices, series.length)).map(bare);
  return {
    kind: KINDS.find((one) => one === kind) ?? 'bar',
    dir: liesDown(chart, width) ? 1 : 0,
    cats,
    series: series.map(({ name, vals }, at) => ({
      name,
      vals: vals.map((value) => valueOf(value) ?? 0),
      ...(own[at] && { c: own[at] }),
    })),
    colours: own,
    ink: bare(colours.text),
    ground: bare(colours.surface),
  };
}

/** Its height in a place of this width. Bars that lie need room for each of them. */
export function chartHeight(chart: Chart, width: number): number {
  const usual = Math.min(420, Math.max(260, 0.56 * width));
  const band = Math.max(28, 18 * chart.series.length + 8);
  const bars = liesDown(chart, width) ? countOf(chart) * band + 60 : 0;
  return Math.round(Math.min(2000, Math.max(usual, bars)));
}

export const countOf = ({ cats, series }: Chart): number =>
  Math.max(cats.length, ...series.map(({ vals }) => vals.length));

/** What each bar needs to stand with its figure above it. */
const BAR = 34;

/** On a narrow screen, bars lie down before their figures run into each other. */
const liesDown = (chart: Chart, width: number): boolean =>
  chart.kind === 'bar' && (chart.dir || width < BAR * countOf(chart) * chart.series.length);

/** As people write numbers: "1 020", "1,020.5" and "3,5" too. */
function valueOf(text: string): number | null {
  const bare = text.replace(/[\s'’]/g, '');
  const isGrouped = /^-?\d{1,3}(,\d{3})+(\.\d+)?$/.test(bare);
  const value = Number(isGrouped ? bare.replaceAll(',', '') : bare.replace(',', '.'));
  return Number.isFinite(value) ? value : null;
}
