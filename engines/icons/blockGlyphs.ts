type Tone =
  /** What one looks at first, and second. */
  | 'a'
  | 'a2'
  /** What stands beside it. */
  | 'd'
  /** What it stands on. */
  | 's';

const box = (tone: Tone, x: number, y: number, w: number, h: number, r = 1.5) =>
  `<rect class="${tone}" x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}"/>`;
const dot = (tone: Tone, cx: number, cy: number, r: number) =>
  `<circle class="${tone}" cx="${cx}" cy="${cy}" r="${r}"/>`;
const line = (tone: Tone, d: string, dashes = '') =>
  `<path class="${tone}" d="${d}" fill="none" stroke="currentColor" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"${dashes && ` stroke-dasharray="${dashes}"`}/>`;
const rows = (draw: (y: number, at: number) => string) =>
  [7, 17, 27].map((y, at) => draw(y, at)).join('');

const SLIDER = box('s', 6, 18, 52, 4, 2) + box('a', 6, 18, 30, 4, 2) + dot('a2', 36, 20, 6);
const FRAME = 'M9 6h46a3 3 0 0 1 3 3v22a3 3 0 0 1-3 3H9a3 3 0 0 1-3-3V9a3 3 0 0 1 3-3z';

/** Small pictures of what people work with, on a grid of 64 by 40: the markup within an SVG element. */
export const BLOCK_GLYPHS = {
  options: rows((y, at) => dot(at === 0 ? 'a' : 'd', 11, y + 3, 3) + box('d', 19, y, 37, 6)),
  truefalse:
    box('s', 6, 8, 24, 24, 4) +
    box('s', 34, 8, 24, 24, 4) +
    line('a', 'M12 20l5 5l8-10') +
    line('d', 'M41 15l10 10M51 15l-10 10'),
  blank:
    box('d', 6, 10, 16, 5) +
    box('a', 26, 7, 18, 11, 2) +
    box('d', 48, 10, 10, 5) +
    box('d', 6, 25, 40, 5),
  pairs:
    box('d', 6, 7, 18, 9) +
    box('d', 6, 24, 18, 9) +
    box('d', 40, 7, 18, 9) +
    box('d', 40, 24, 18, 9) +
    line('a', 'M27 12l10 16') +
    line('a2', 'M27 28l10-16'),
  field: box('s', 6, 7, 52, 26, 3) + box('d', 15, 13, 32, 4) + box('a', 11, 12, 2, 14, 0),
  ordered: rows((y, at) => box('s', 8, y, 6, 6) + box(at === 0 ? 'a' : 'd', 19, y, 37, 6)),
  slider: SLIDER,
  gauge: SLIDER,
  tokens:
    box('a', 6, 7, 22, 11, 5) +
    box('d', 32, 7, 26, 11, 5) +
    box('d', 6, 22, 30, 11, 5) +
    box('s', 40, 22, 18, 11, 5),
  dropzone: line('d', FRAME, '5 5') + box('a', 21, 14, 22, 12, 3),
  hotspot: box('s', 6, 5, 52, 30, 3) + dot('d', 38, 18, 9) + dot('a', 38, 18, 4.5),
  cards: box('s', 20, 5, 36, 24, 3) + box('d', 14, 8, 36, 24, 3) + box('a', 8, 11, 36, 24, 3),
  rows: box('a', 6, 5, 52, 7) + box('s', 6, 13, 52, 11) + box('d', 6, 28, 52, 7),
  tabs:
    box('a', 6, 6, 16, 8) +
    box('d', 24, 6, 16, 8) +
    box('d', 42, 6, 16, 8) +
    box('s', 6, 16, 52, 18),
  timeline:
    box('s', 6, 19, 52, 2) +
    [0, 1, 2]
      .map((i) => (i === 1 ? dot('a2', 32, 20, 5) : dot('d', 13 + 19 * i, 20, 3.5)))
      .join(''),
  split:
    box('s', 6, 6, 26, 28, 3) +
    box('d', 32, 6, 26, 28, 3) +
    box('a', 31, 3, 2, 34, 0) +
    dot('a2', 32, 20, 5),
  number: line('a', 'M28 8l-4 24M40 8l-4 24') + line('d', 'M20 15h26M18 25h26'),
  score:
    line('d', 'M32 7a13 13 0 1 0 13 13') +
    line('a', 'M32 7a13 13 0 0 1 13 13') +
    dot('a2', 32, 20, 4),
  code: line('a', 'M20 11l-9 9l9 9M44 11l9 9l-9 9') + line('d', 'M35 9l-6 22'),
  button: box('s', 6, 9, 52, 22, 7) + box('a', 10, 12, 44, 16, 5),
  buttons: box('a', 14, 5, 36, 8, 3) + box('d', 14, 16, 36, 8, 3) + box('d', 14, 27, 36, 8, 3),
  arrows: line('a', 'M17 12l-8 8l8 8M47 12l8 8l-8 8') + box('s', 25, 9, 14, 22, 2),
  bubble:
    '<path class="s" d="M10 5h44a4 4 0 0 1 4 4v15a4 4 0 0 1-4 4H30l-8 7v-7H10a4 4 0 0 1-4-4V9a4 4 0 0 1 4-4z"/>' +
    box('a', 13, 11, 38, 4) +
    box('d', 13, 19, 24, 4),
  timer: line('d', 'M32 9a13 13 0 1 1 0 26a13 13 0 1 1 0-26M28 4h8') + line('a', 'M32 15v7l5 3'),
  rule: box('d', 6, 7, 34, 5) + box('a', 6, 18, 52, 3) + box('d', 6, 27, 44, 5),
  branch:
    line('d', 'M14 20h10l14-10h8M24 20l14 10h8') +
    dot('a', 12, 20, 5.5) +
    dot('a2', 50, 10, 4.5) +
    dot('a2', 50, 30, 4.5),
  signal:
    dot('a', 20, 31, 4) +
    line('a2', 'M20 19a12 12 0 0 1 12 12') +
    line('d', 'M20 8a23 23 0 0 1 23 23'),
  bars: [14, 22, 10, 18]
    .map((height, i) => box(i === 1 ? 'a' : 's', 8 + 13 * i, 32 - height, 9, height))
    .join(''),
  text:
    box('d', 6, 7, 52, 4) +
    box('d', 6, 14, 46, 4) +
    box('d', 6, 21, 50, 4) +
    box('d', 6, 28, 30, 4),
  heading: box('a', 6, 9, 40, 9) + box('d', 6, 24, 52, 4) + box('s', 6, 31, 44, 4),
  quote:
    box('a', 6, 7, 4, 26) +
    box('d', 16, 10, 42, 5) +
    box('d', 16, 19, 34, 5) +
    box('s', 16, 28, 20, 4),
  callout:
    box('s', 6, 6, 52, 28, 3) +
    dot('a', 15, 15, 4) +
    box('d', 23, 12, 29, 5) +
    box('d', 23, 21, 24, 5),
  picture:
    box('s', 6, 5, 52, 30, 3) + dot('a2', 19, 14, 4) + line('a', 'M11 30l13-10l8 6l10-10l11 12'),
  film: box('s', 6, 5, 52, 30, 3) + '<path class="a" d="M27 12l14 8l-14 8z"/>',
  sound: [8, 18, 26, 14, 22, 10, 16]
    .map((height, i) => box(i < 3 ? 'a' : 'd', 7 + 7.5 * i, 20 - height / 2, 4, height, 2))
    .join(''),
  tiles: [0, 1, 2]
    .flatMap((column) => [0, 1].map((row) => [column, row] as const))
    .map(([column, row]) =>
      box(column + row === 0 ? 'a' : 's', 6 + 18 * column, 5 + 16 * row, 16, 14),
    )
    .join(''),
  table:
    box('a', 6, 6, 52, 7) +
    [15, 22, 29]
      .map((y) => box('s', 6, y, 16, 5) + box('d', 24, y, 16, 5) + box('d', 42, y, 16, 5))
      .join(''),
  carousel:
    box('s', 14, 5, 36, 24, 3) +
    line('a', 'M9 12l-4 5l4 5M55 12l4 5l-4 5') +
    dot('a', 26, 35, 2) +
    dot('d', 32, 35, 2) +
    dot('d', 38, 35, 2),
  columns: [8, 15, 22, 29].map((y) => box('a2', 6, y, 23, 4) + box('d', 35, y, 23, 4)).join(''),
  figure:
    line('a', 'M18 26V10l-5 4M27 13a5 5 0 0 1 10 1c0 4-10 8-10 12h11') + box('d', 10, 31, 34, 4),
} as const satisfies Readonly<Record<string, string>>;

export type BlockShape = keyof typeof BLOCK_GLYPHS;

/** Stands for a shape that nobody knows. */
export const EMPTY_GLYPH = line('d', FRAME);
