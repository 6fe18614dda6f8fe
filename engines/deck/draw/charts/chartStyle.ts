import type { Colour, Place, SceneChart } from '../../scene.ts';
import { luminance } from '../colours.ts';
import type { MeasureLabel } from './chartMarks.ts';

export const TYPEFACE = 'system-ui, sans-serif';
const INK = '#3f3f46';
const MUTED = '#6b6b74';
export const BASELINE = '#e2e2e6';

export const inkOf = ({ ink }: SceneChart) => (ink ? `#${ink}` : INK);
/** Of what is read after that. */
export const mutedInkOf = ({ ink }: SceneChart) => (ink ? `#${ink}` : MUTED);

/** Of lines that nobody looks at for themselves. */
export const faintInkOf = (chart: SceneChart) => `${mutedInkOf(chart)}33`;

const PALETTE = ['#4472c4', '#ed7d31', '#a5a5a5', '#ffc000', '#5b9bd5', '#70ad47'] as const;

const paletteColour = (order: number): string => PALETTE[order % PALETTE.length] ?? INK;

export const seriesColour = ({ series }: SceneChart, order: number): string => {
  const own = series[order]?.c;
  return own ? `#${own}` : paletteColour(order);
};

export const sliceColour = ({ colours }: SceneChart, order: number): string => {
  const own = colours?.[order];
  return own ? `#${own}` : paletteColour(order);
};

export function readableOn(colour: string): string {
  const [red = 0, green = 0, blue = 0] = [1, 3, 5].map((at) =>
    Number.parseInt(colour.slice(at, at + 2), 16),
  );
  const ground: Colour = [red, green, blue];
  return luminance(ground) > 0.6 ? INK : '#ffffff';
}

/** A slide's drawing scale: 1 when it is 1280 pixels wide. */
const slideScale = (slideWidth: number) => slideWidth / 1280;

export interface ChartRoom extends Place {
  chart: SceneChart;
  k: number;
  /** The height of its labels. */
  label: number;
  /** Around the plot. */
  margin: number;
  measure: MeasureLabel;
}

export function chartRoom(
  box: Place,
  chart: SceneChart,
  slideWidth: number,
  measure: MeasureLabel,
): ChartRoom {
  const k = slideScale(slideWidth);
  const label = Math.max(8 * k, Math.min(20 * k, 0.07 * Math.min(box.w, box.h)));
  // Bars that lie have their names beside them.
  const share = chart.dir === 1 && isBars(chart) ? 0.14 : 0.04;
  return { ...box, chart, k, label, margin: Math.max(label, share * box.w), measure };
}

const OTHERS = ['pie', 'doughnut', 'line', 'scatter', 'radar', 'area'];
export const isBars = ({ kind }: SceneChart) => !OTHERS.includes(kind);
export const isRound = ({ kind }: SceneChart) => kind === 'pie' || kind === 'doughnut';

/** Small numbers keep two of their digits. */
const exact = { maximumSignificantDigits: 2, roundingPriority: 'morePrecision' } as const;
const number = new Intl.NumberFormat(undefined, { maximumFractionDigits: 2, ...exact });
const share = new Intl.NumberFormat(undefined, {
  maximumFractionDigits: 1,
  style: 'percent',
  ...exact,
});
export const valueText = (value: number, { percent }: SceneChart) =>
  (percent ? share : number).format(value);

export const lineHeight = (label: number) => Math.round(1.15 * label);
