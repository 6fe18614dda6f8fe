/** A box of a layout, within 60 by 34: of a title or of other text. */
export interface SketchBox {
  x: number;
  y: number;
  w: number;
  h: number;
  role: 't' | 'b';
}

type Numbers = readonly [x: number, y: number, w: number, h: number];

const sketch = (title: Numbers | null, ...others: Numbers[]): readonly SketchBox[] => [
  ...(title ? [boxOf(title, 't')] : []),
  ...others.map((numbers) => boxOf(numbers, 'b')),
];
const boxOf = ([x, y, w, h]: Numbers, role: SketchBox['role']): SketchBox => ({ x, y, w, h, role });

const TOP: Numbers = [6, 4, 48, 5];
const COVER = sketch([12, 13, 36, 6], [18, 22, 24, 3]);
const HALVES = sketch(TOP, [6, 12, 22, 18], [32, 12, 22, 18]);
const STEPS = sketch(TOP, [6, 16, 10, 14], [20, 16, 10, 14], [34, 16, 10, 14], [48, 16, 6, 14]);
const PICTURE = sketch(TOP, [6, 12, 30, 18], [40, 12, 14, 18]);
const LINES = sketch(TOP, [8, 13, 40, 3], [8, 19, 40, 3], [8, 25, 40, 3]);
const USUAL = sketch(TOP, [6, 12, 48, 18]);

/** By the names of our own layouts, and by the types that `.pptx` files give theirs. */
const SKETCHES: Readonly<Record<string, readonly SketchBox[]>> = {
  title_cover: COVER,
  closing: COVER,
  section: sketch([6, 14, 34, 6], [6, 22, 26, 3]),
  two_columns: HALVES,
  comparison: HALVES,
  statistics: sketch(TOP, [8, 14, 12, 12], [24, 14, 12, 12], [40, 14, 12, 12]),
  quote: [boxOf([12, 12, 36, 10], 'b'), boxOf([20, 24, 20, 3], 't')],
  timeline: STEPS,
  process_steps: STEPS,
  image_caption: PICTURE,
  key_points: sketch(TOP, [6, 14, 14, 16], [23, 14, 14, 16], [40, 14, 14, 16]),
  agenda: LINES,
  bullet_list: LINES,

  title: sketch([10, 12, 40, 6], [16, 20, 28, 3]),
  secHead: sketch([6, 8, 30, 6], [6, 16, 40, 2]),
  titleOnly: sketch([6, 5, 48, 6]),
  twoObj: HALVES,
  twoTxTwoObj: HALVES,
  objTx: PICTURE,
  picTx: PICTURE,
  blank: [],
};

export const layoutSketch = (kind: string): readonly SketchBox[] =>
  (Object.hasOwn(SKETCHES, kind) && SKETCHES[kind]) || USUAL;
