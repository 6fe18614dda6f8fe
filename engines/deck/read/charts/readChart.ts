import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { SceneChart } from '../../scene.ts';
import type { SlideContext } from '../context.ts';
import { readable } from '../deckFile.ts';
import { elementsOf, isOn, numberOf, partOf } from '../names.ts';
import { categoryText } from './categoryText.ts';
import { colourOfSeries, coloursOfSlices, lightInk, paletteOf } from './chartColours.ts';
import { formatOf, pointsOf } from './points.ts';

const KINDS: Readonly<Record<string, SceneChart['kind']>> = {
  pieChart: 'pie',
  pie3DChart: 'pie',
  ofPieChart: 'pie',
  doughnutChart: 'doughnut',
  lineChart: 'line',
  line3DChart: 'line',
  stockChart: 'line',
  scatterChart: 'scatter',
  bubbleChart: 'scatter',
  radarChart: 'radar',
  areaChart: 'area',
  area3DChart: 'area',
};

const STACKS: Readonly<Record<string, SceneChart['stack']>> = {
  stacked: 'sum',
  percentStacked: 'share',
};

/** A chart as it was last drawn: the file keeps its values beside the workbook that they come from. */
export function readChart(part: string, context: SlideContext): SceneChart | undefined {
  const space = readable(context.package, part);
  const chart = partOf(space, 'chart');
  // Charts of several kinds are drawn as the first of them, so that no series is missing.
  const plots = elementsOf(partOf(chart, 'plotArea')).filter(({ local }) =>
    local.endsWith('Chart'),
  );
  const [plot] = plots;
  if (!plot) return undefined;
  const series = plots.flatMap((one) => elementsOf(one).filter(({ local }) => local === 'ser'));
  const kind = KINDS[plot.local] ?? 'bar';
  const palette = paletteOf(space, series.length, context);
  const read: SceneChart = {
    kind,
    series: series.map((one, at) => ({
      name: textIn(partOf(one, 'tx')),
      vals: valuesOf(one),
      c: colourOfSeries(one, at, context, palette),
    })),
    cats: categoriesOf(series),
  };
  if (kind === 'scatter') takePlaces(read, series, plot);
  if (formatOf(series[0] && valuesIn(series[0])).includes('%')) read.percent = 1;
  if (partOf(plot, 'barDir')?.get('val') === 'bar') read.dir = 1;
  const stack = STACKS[partOf(plot, 'grouping')?.get('val') ?? ''];
  // A line of sums above stacked bars does not stand on them.
  if (stack && plots.length === 1) read.stack = stack;
  const isRound = kind === 'pie' || kind === 'doughnut';
  if (isRound) {
    const count = Math.max(read.cats.length, read.series[0]?.vals.length ?? 0);
    read.colours = coloursOfSlices(series[0], count, context, paletteOf(space, count, context));
  }
  if (!partOf(chart, 'legend') && !(isRound && hasNamedSlices(plot))) read.legend = 0;
  const ink = lightInk(space, context);
  if (ink) read.ink = ink;
  const title = titleOf(chart, read);
  if (title) read.title = title;
  return read;
}

/** Values that are measured anywhere stand there: in a row, or joined by lines, they would say something else. */
function takePlaces(chart: SceneChart, series: readonly XmlElement[], plot: XmlElement): void {
  const places = series.map((one) => pointsOf(partOf(one, 'xVal')).map((x) => numberOf(x)));
  const isDotted =
    plot.local === 'bubbleChart' || partOf(plot, 'scatterStyle')?.get('val') === 'marker';
  const joined = series.map(
    (one) => !isDotted && !partOf(partOf(partOf(one, 'spPr'), 'ln'), 'noFill'),
  );
  const isKnown = places.every((xs) => xs.length > 0 && !xs.includes(undefined));
  if (!isKnown || (places.every(isEven) && joined.every(Boolean))) return;
  for (const [at, one] of chart.series.entries()) {
    one.xs = (places[at] ?? []).map((x) => x ?? 0);
    if (joined[at]) one.joined = 1;
  }
  chart.cats = [];
}

const isEven = (xs: readonly (number | undefined)[]) => {
  const step = (xs[1] ?? 1) - (xs[0] ?? 0);
  return step > 0 && xs.every((x = 0, at) => Math.abs(x - (xs[0] ?? 0) - at * step) < step / 100);
};

/** Written out, or taken over from a cell. */
function textIn(element: XmlElement | undefined): string {
  const rich = partOf(element, 'rich');
  if (!rich) return pointsOf(element).join(' ');
  const paragraphs = elementsOf(rich).filter(({ local }) => local === 'p');
  return paragraphs.map((one) => one.text.trim()).join('\n');
}

/** Names that the file has beside the slices are drawn as a legend. */
const hasNamedSlices = (plot: XmlElement) =>
  [...plot.all()].some((one) => one.local === 'showCatName' && isOn(one.get('val') ?? '1'));

/** A chart of one series bears its name, unless somebody wrote another title, or an empty one. */
function titleOf(chart: XmlElement | undefined, { series }: SceneChart): string {
  const title = partOf(chart, 'title');
  if (!title) return '';
  const written = partOf(title, 'tx');
  if (written) return textIn(written);
  return series.length === 1 ? (series[0]?.name ?? '') : '';
}

const valuesIn = (series: XmlElement) => partOf(series, 'val') ?? partOf(series, 'yVal');
const valuesOf = (series: XmlElement): number[] =>
  pointsOf(valuesIn(series)).map((value) => numberOf(value) ?? 0);

function categoriesOf(series: readonly XmlElement[]): string[] {
  const named = series.map((one) => partOf(one, 'cat') ?? partOf(one, 'xVal'));
  const said = named.find((one) => one !== undefined);
  return pointsOf(said).map((value) => categoryText(value, formatOf(said)));
}
