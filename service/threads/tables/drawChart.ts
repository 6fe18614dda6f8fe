import { loadSharp } from '../../common/sharp.ts';

export interface Chart {
  title: string;
  /** Under the title, smaller. */
  note: string;
  bars: readonly { label: string; value: number; text: string }[];
  /** Side by side, as time goes; else one below the other. */
  upright: boolean;
}

const WIDTH = 960;
const MARGIN = 40;
const TOP = 112;
const LETTERS = 'font-family="Inter, sans-serif"';
const INK = '#1c1915';
const GREY = '#5f564c';
const BAR = '#335d7c';
const BELOW = '#a04a3c';

/** A chart as the bytes of a PNG, on light ground, sharp on fine screens. */
export async function drawChart(chart: Chart): Promise<Buffer> {
  const sharp = await loadSharp();
  return await sharp(Buffer.from(chartSvg(chart)), { density: 144 })
    .png({ palette: true })
    .toBuffer();
}

export function chartSvg({ title, note, bars, upright }: Chart): string {
  const { height, drawn } = upright ? drawUpright(bars) : drawLying(bars);
  return [
    `<svg xmlns="http://www.w3.org/2000/svg" width="${WIDTH}" height="${height}" ${LETTERS} font-size="16">`,
    `<rect width="${WIDTH}" height="${height}" fill="#fffdf9"/>`,
    words(
      MARGIN,
      56,
      fitted(title, WIDTH - 2 * MARGIN, 26),
      `font-size="26" font-weight="600" fill="${INK}"`,
    ),
    words(MARGIN, 84, fitted(note, WIDTH - 2 * MARGIN), `fill="${GREY}"`),
    ...drawn,
    '</svg>',
  ].join('');
}

type Bars = Chart['bars'];

/** From the least to the most, with zero between them. */
function scaleOf(bars: Bars, length: number) {
  const values = bars.map(({ value }) => value);
  const least = Math.min(0, ...values);
  const most = Math.max(0, ...values);
  const unit = length / (most - least || 1);
  return { zero: -least * unit, size: (value: number) => Math.abs(value) * unit, below: least < 0 };
}

const ROW = 40;

function drawLying(bars: Bars) {
  const labelWidth = Math.min(280, Math.max(...bars.map(({ label }) => widthOf(label))) + 16);
  const textWidth = Math.max(...bars.map(({ text }) => widthOf(text))) + 12;
  const left = MARGIN + labelWidth;
  const free = WIDTH - MARGIN - left - textWidth;
  const below = bars.some(({ value }) => value < 0) ? textWidth : 0;
  const { zero, size } = scaleOf(bars, free - below);
  const origin = left + below + zero;
  const drawn = bars.flatMap(({ label, value, text }, index) => {
    const y = TOP + index * ROW;
    const length = size(value);
    const end = value < 0 ? origin - length : origin + length;
    return [
      words(left - 16, y + 20, fitted(label, labelWidth - 16), `text-anchor="end" fill="${INK}"`),
      bar(Math.min(origin, end), y, length, 28, value),
      words(
        value < 0 ? end - 8 : end + 8,
        y + 20,
        text,
        `fill="${GREY}"${value < 0 ? ' text-anchor="end"' : ''}`,
      ),
    ];
  });
  const height = TOP + bars.length * ROW + MARGIN - 12;
  return { height, drawn: [...drawn, line(origin, TOP - 6, origin, height - MARGIN + 6)] };
}

const TALL = 320;

function drawUpright(bars: Bars) {
  const step = (WIDTH - 2 * MARGIN) / bars.length;
  const { zero, size, below } = scaleOf(bars, TALL);
  const top = TOP + 28;
  const origin = top + TALL - zero;
  const bottom = top + TALL + (below ? 28 : 0);
  const width = Math.min(64, step * 0.7);
  // Words that would run into each other are left out, from one bar to the next in the same steps.
  const every = (all: readonly string[], size = 14) =>
    Math.ceil((Math.max(...all.map((one) => widthOf(one, size))) + 8) / step);
  const labelled = every(bars.map(({ label }) => label));
  const valued = every(bars.map(({ text }) => text));
  const drawn = bars.flatMap(({ label, value, text }, index) => {
    const middle = MARGIN + (index + 0.5) * step;
    const length = size(value);
    const y = value < 0 ? origin : origin - length;
    const over = value < 0 ? y + length + 18 : y - 8;
    return [
      bar(middle - width / 2, y, width, length, value),
      valued === 1
        ? words(middle, over, text, `font-size="14" text-anchor="middle" fill="${GREY}"`)
        : '',
      index % labelled === 0
        ? words(middle, bottom + 26, label, `font-size="14" text-anchor="middle" fill="${INK}"`)
        : '',
    ];
  });
  const marks = valued === 1 ? [] : highestOf(bars, step, origin, size);
  return {
    height: bottom + 26 + MARGIN - 8,
    drawn: [...drawn, ...marks, line(MARGIN, origin, WIDTH - MARGIN, origin)],
  };
}

/** Where there is no room for all values, the highest is written. */
function highestOf(bars: Bars, step: number, origin: number, size: (value: number) => number) {
  const most = Math.max(...bars.map(({ value }) => value));
  const index = bars.findIndex(({ value }) => value === most);
  const text = bars[index]?.text ?? '';
  const half = widthOf(text, 14) / 2;
  const middle = Math.min(
    Math.max(MARGIN + (index + 0.5) * step, MARGIN + half),
    WIDTH - MARGIN - half,
  );
  const y = most < 0 ? origin - 8 : origin - size(most) - 8;
  return [words(middle, y, text, `font-size="14" text-anchor="middle" fill="${GREY}"`)];
}

function bar(x: number, y: number, width: number, height: number, value: number): string {
  return `<rect x="${round(x)}" y="${round(y)}" width="${round(width)}" height="${round(height)}" rx="2" fill="${value < 0 ? BELOW : BAR}"/>`;
}

function line(x1: number, y1: number, x2: number, y2: number): string {
  return `<path d="M${round(x1)} ${round(y1)}L${round(x2)} ${round(y2)}" stroke="${GREY}"/>`;
}

function words(x: number, y: number, text: string, look: string): string {
  // What XML cannot hold would end the drawing.
  const written = text
    .replace(/[\p{Cc}\p{Cs}\ufffe\uffff]/gu, ' ')
    .replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`);
  return `<text x="${round(x)}" y="${round(y)}" ${look}>${written}</text>`;
}

function round(size: number): number {
  return Math.round(size * 10) / 10;
}

/** Roughly, in units of the drawing; a little more than most texts take. */
function widthOf(text: string, size = 16): number {
  return text.length * size * 0.6;
}

function fitted(text: string, width: number, size = 16): string {
  const most = Math.floor(width / (size * 0.6));
  return text.length <= most ? text : `${text.slice(0, most - 1).trimEnd()}…`;
}
