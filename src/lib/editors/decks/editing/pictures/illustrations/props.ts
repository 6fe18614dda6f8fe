import { box, disc, form, line, mirrored, oval, placed, type Paint, type Shape } from './shapes.ts';

/** Things that several drawings hold. Each stands on (x, y), the middle of its foot. */

export const FLOOR = 350;

export const plant = (x: number, y = FLOOR, scale = 1): Shape =>
  placed(
    x,
    y,
    [
      form('main', 'M0-38C-44-52-56-90-44-118-14-106 2-76 0-38Z'),
      form('main', 'M0-38C44-50 58-84 48-110 18-100-2-74 0-38Z'),
      form('light', 'M0-38C-18-78-14-122 4-148 24-116 20-74 0-38Z'),
      form('other', 'M-26-42H26L19 0H-19Z'),
      box('other', -30, -52, 60, 14, 5),
    ],
    scale,
  );

export const cup = (x: number, y: number, paint: Paint = 'spark'): Shape =>
  placed(x, y, [
    line(paint, 6, 'M14-24h6a8 8 0 0 1 0 16h-6'),
    box(paint, -16, -32, 32, 32, 6),
    line('soft', 4, 'M-6-42c-5-7 5-9 0-16M7-42c-5-7 5-9 0-16'),
  ]);

export const books = (x: number, y = FLOOR): Shape =>
  placed(x, y, [
    box('main', -58, -24, 116, 24, 5),
    box('paper', -46, -18, 104, 12, 2),
    box('spark', -48, -46, 98, 22, 5),
    box('paper', -48, -40, 86, 10, 2),
    box('other', -52, -70, 106, 24, 5),
    box('paper', -40, -64, 94, 12, 2),
  ]);

/** A sheet with its upper left corner at (x, y). */
export const sheet = (x: number, y: number, w: number, h: number, rows: number): Shape[] => [
  box('paper', x, y, w, h, 8),
  ...rowsOf(x + 18, y + 26, w - 36, rows),
];

/** Lines of text, of all lengths. */
export function rowsOf(x: number, y: number, w: number, rows: number, gap = 20): Shape[] {
  const lengths = [1, 0.86, 0.94, 0.62];
  return Array.from({ length: rows }, (_, row) =>
    line('soft', 6, `M${x} ${y + row * gap}h${Math.round(w * (lengths[row % 4] ?? 1))}`),
  );
}

/** Written or thought, or hidden. */
export const dots = (paint: Paint, x: number, y: number, gap: number, count = 3): Shape[] =>
  Array.from({ length: count }, (_, at) => disc(paint, x + at * gap, y, 5));

export type Hair = 'short' | 'long' | 'bun' | 'curls';

/** Down to the chest, 170 high. */
export const person = (
  x: number,
  y: number,
  { skin, top, hair, head = 'hair' }: { skin: Paint; top: Paint; hair: Hair; head?: Paint },
  scale = 1,
): Shape =>
  placed(
    x,
    y,
    [
      ...behindHead(hair, head),
      form(top, 'M-56 0V-34C-56-70-30-86 0-86S56-70 56-34V0Z'),
      form(skin, 'M-12-112H12V-86C12-70-12-70-12-86Z'),
      form('shade', 'M-12-102C-4-94 6-94 12-100V-90C4-84-6-86-12-92Z'),
      oval(skin, 0, -128, 27, 31),
      ...onHead(hair, head),
    ],
    scale,
  );

const behindHead = (hair: Hair, paint: Paint): Shape[] => {
  if (hair === 'long') return [form(paint, 'M-36-126C-40-176 40-176 36-126L40-78H-40Z')];
  if (hair === 'bun') return [disc(paint, 4, -170, 14)];
  return [];
};

const onHead = (hair: Hair, paint: Paint): Shape[] => {
  if (hair === 'curls') {
    return [
      [-24, -142, 13],
      [-12, -156, 14],
      [6, -160, 14],
      [22, -148, 13],
    ].map(([x = 0, y = 0, r = 0]) => disc(paint, x, y, r));
  }
  return [
    form(
      paint,
      'M-30-124C-36-158-16-168 2-167 24-167 35-150 30-124 25-138 16-145 2-145-12-145-25-139-30-124Z',
    ),
  ];
};

/** Its point is at (x, y), and it comes down from the upper right. */
export const pencil = (x: number, y: number, length: number, turn = 40, paint: Paint = 'spark') =>
  placed(
    x,
    y,
    [
      form('tan', 'M0 0L-9-26H9Z'),
      form('ink', 'M0 0L-3-9H3Z'),
      box(paint, -9, -26 - length, 18, length),
      form('shade', `M3-26V${-26 - length}H9V-26Z`),
      box('soft', -9, -36 - length, 18, 10),
      box('main', -9, -52 - length, 18, 16, 5),
    ],
    1,
    turn,
  );

/** Speech; its tail is at the lower left, or with `isAnswer` at the lower right. */
export const bubble =
  (
    paint: Paint,
    [x, y, w, h]: readonly [number, number, number, number],
    isAnswer = false,
  ): Shape =>
  (pen) => {
    const r = Math.min(20 * pen.corner, 26);
    const turn = (to: string) => `a${r} ${r} 0 0 1 ${to}`;
    const sides = [
      `M${r} 0H${w - r}${turn(`${r} ${r}`)}V${h - r}${turn(`${-r} ${r}`)}`,
      `H58L14 ${h + 26}L28 ${h}H${r}${turn(`${-r} ${-r}`)}V${r}${turn(`${r} ${-r}`)}Z`,
    ];
    const drawing = [form(paint, sides.join(''))];
    return (isAnswer ? mirrored(x + w, y, drawing) : placed(x, y, drawing))(pen);
  };
