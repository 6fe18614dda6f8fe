import * as v from 'valibot';

// What stands on a graphic. Each record keeps members that nobody here knows, from reading to writing.

const number = v.pipe(v.number(), v.finite());
const length = v.pipe(number, v.minValue(0));
const fraction = v.pipe(number, v.minValue(0), v.maxValue(1));
const colour = v.string();
const id = v.pipe(v.string(), v.minLength(1));
const point = v.object({ x: number, y: number });
const box = { x: number, y: number, w: length, h: length };

const gradient = v.looseObject({
  type: v.string(),
  stops: v.array(v.looseObject({ offset: fraction, color: colour })),
  /** Centre and radius of a radial one, as fractions of the shape's box. */
  cx: v.optional(number),
  cy: v.optional(number),
  r: v.optional(number),
  /** Degrees of a linear one. */
  angle: v.optional(number),
});
const shadow = v.looseObject({ dx: number, dy: number, blur: length, color: colour });

const common = {
  id,
  name: v.optional(v.string()),
  hidden: v.optional(v.boolean()),
  locked: v.optional(v.boolean()),
  groups: v.optional(v.array(v.string())),
  /** "none" paints nothing. */
  fill: v.optional(colour, 'none'),
  stroke: v.optional(colour, 'none'),
  strokeWidth: v.optional(length, 0),
  opacity: v.optional(fraction),
  dash: v.optional(v.string()),
  strokeAlign: v.optional(v.picklist(['inside', 'outside'])),
  shadow: v.optional(shadow),
  gradient: v.optional(gradient),
  /** Degrees, clockwise, about the centre of the box. */
  rotation: v.optional(number),
};

/** How some letters of a text look. Places are bytes of its UTF-8 form. */
const span = v.looseObject({
  start: length,
  end: length,
  bold: v.optional(v.boolean()),
  italic: v.optional(v.boolean()),
  underline: v.optional(v.boolean()),
  strike: v.optional(v.boolean()),
  color: v.optional(colour),
  bg: v.optional(colour),
  fontFamily: v.optional(v.string()),
  fontSize: v.optional(length),
  href: v.optional(v.string()),
  script: v.optional(v.string()),
  /** The remark that somebody has made on it. */
  comment: v.optional(v.string()),
  /** A picture in the place of its letter, as that of an image shape, and how large it stands there. */
  embed: v.optional(v.string()),
  embedWidth: v.optional(length),
  embedHeight: v.optional(length),
  embedName: v.optional(v.string()),
});

const rect = { ...common, kind: v.literal('rect'), ...box, rx: v.optional(length) };
const ellipse = {
  ...common,
  kind: v.literal('ellipse'),
  cx: number,
  cy: number,
  rx: length,
  ry: length,
};
const pen = { ...common, kind: v.literal('pen'), points: v.array(point) };
const ends = { x1: number, y1: number, x2: number, y2: number };
const line = { ...common, kind: v.literal('line'), ...ends };
const arrow = { ...common, kind: v.literal('arrow'), ...ends };
const path = {
  ...common,
  kind: v.literal('path'),
  d: v.string(),
  /** The extent of `d` in its own coordinates. */
  bbox: v.object(box),
  sx: v.optional(number, 1),
  sy: v.optional(number, 1),
  tx: v.optional(number, 0),
  ty: v.optional(number, 0),
  fillRule: v.optional(v.string()),
};
const text = {
  ...common,
  kind: v.literal('text'),
  /** The colour of its letters. */
  fill: v.optional(colour, '#000000'),
  /** The left end of the first line's baseline. */
  x: number,
  y: number,
  text: v.string(),
  fontSize: v.pipe(number, v.gtValue(0)),
  fontFamily: v.optional(v.string(), ''),
  bold: v.optional(v.boolean()),
  italic: v.optional(v.boolean()),
  letterSpacing: v.optional(number),
  lineHeight: v.optional(v.pipe(number, v.gtValue(0))),
  /** Above 0, lines end there. */
  wrapWidth: v.optional(number),
  align: v.optional(v.string()),
  spans: v.optional(v.array(span)),
  /** The path that the text follows, and where on it the text begins. */
  pathId: v.optional(v.string()),
  pathOffset: v.optional(fraction),
};
const image = {
  ...common,
  kind: v.literal('image'),
  ...box,
  /** The path of a picture of this artefact; while it is edited, the picture itself as a "data:" address. */
  href: v.string(),
  /** Where its background was rubbed away, in fractions of the box. */
  erase: v.optional(v.array(v.object({ pts: v.array(point), w: length }))),
  /** The part that shows, as fractions of the picture. The box is that part. */
  crop: v.optional(v.object({ x: fraction, y: fraction, w: fraction, h: fraction })),
  prompt: v.optional(v.string()),
  source: v.optional(
    v.looseObject({ artifactId: v.string(), path: v.string(), live: v.optional(v.boolean()) }),
  ),
};
const cell = v.looseObject({
  text: v.optional(v.string(), ''),
  spans: v.optional(v.array(span)),
  align: v.optional(v.string()),
  bg: v.optional(colour),
  /** How many columns and rows it fills, when it was joined with others. */
  cols: v.optional(length),
  rows: v.optional(length),
});
const table = {
  ...common,
  kind: v.literal('table'),
  x: number,
  y: number,
  /** How wide the columns are, and how high the rows. */
  cols: v.array(length),
  rows: v.array(length),
  /** Of each row all cells, also those that lie under a joined one. What is missing is empty. */
  cells: v.optional(v.array(v.array(cell))),
};

/** Of a shape of any kind; what is unknown stays. */
export const shapeSchema = v.variant('kind', [
  v.looseObject(rect),
  v.looseObject(ellipse),
  v.looseObject(pen),
  v.looseObject(line),
  v.looseObject(arrow),
  v.looseObject(path),
  v.looseObject(text),
  v.looseObject(image),
  v.looseObject(table),
]);

type Of<Entries extends v.ObjectEntries> = Readonly<
  v.InferOutput<v.ObjectSchema<Entries, undefined>>
>;
export type RectShape = Of<typeof rect>;
export type EllipseShape = Of<typeof ellipse>;
export type PenShape = Of<typeof pen>;
export type LineShape = Of<typeof line>;
export type ArrowShape = Of<typeof arrow>;
export type PathShape = Of<typeof path>;
export type TextShape = Of<typeof text>;
export type ImageShape = Of<typeof image>;
export type TableShape = Of<typeof table>;
export type DvgShape =
  | RectShape
  | EllipseShape
  | PenShape
  | LineShape
  | ArrowShape
  | PathShape
  | TextShape
  | ImageShape
  | TableShape;

export type ShapeKind = DvgShape['kind'];
export type Gradient = v.InferOutput<typeof gradient>;
export type Shadow = v.InferOutput<typeof shadow>;
export type TableCell = v.InferOutput<typeof cell>;
export type TextSpan = v.InferOutput<typeof span>;
export type Point = v.InferOutput<typeof point>;

export interface Box {
  x: number;
  y: number;
  w: number;
  h: number;
}
