import * as v from 'valibot';

/** Each is seen on any picture, and told from the others by whoever sees no red or green. */
export const COLOURS = { red: '#d92020', blue: '#1f5fe0', black: '#141414' } as const;
export type Colour = keyof typeof COLOURS;

const colourSchema = v.picklist(['red', 'blue', 'black']);
/** A part of the picture's width or height, so that marks fit the picture at any size. */
const partSchema = v.pipe(v.number(), v.minValue(0), v.maxValue(1));

const strokeSchema = v.object({
  kind: v.literal('stroke'),
  colour: colourSchema,
  points: v.array(v.tuple([partSchema, partSchema])),
});
const frameSchema = v.object({
  kind: v.literal('frame'),
  colour: colourSchema,
  x: partSchema,
  y: partSchema,
  width: partSchema,
  height: partSchema,
});
const markSchema = v.variant('kind', [strokeSchema, frameSchema]);

export type Stroke = v.InferOutput<typeof strokeSchema>;
export type Frame = v.InferOutput<typeof frameSchema>;
/** What somebody has drawn on a picture. */
export type Mark = v.InferOutput<typeof markSchema>;

/** The file beside a picture in which its marks are kept. */
export const sidecarSchema = v.object({ version: v.literal(1), marks: v.array(markSchema) });

const SMALLEST = 0.03;

const within = (value: number, least: number, most: number) =>
  Math.min(Math.max(value, least), most);

export const part = (value: number) => within(value, 0, 1);

export function newFrame(colour: Colour): Frame {
  return { kind: 'frame', colour, x: 0.35, y: 0.35, width: 0.3, height: 0.3 };
}

/** A frame stays on its picture, and keeps its size. */
export function moved(frame: Frame, right: number, down: number): Frame {
  const x = within(frame.x + right, 0, 1 - frame.width);
  const y = within(frame.y + down, 0, 1 - frame.height);
  return { ...frame, x, y };
}

/** Its first corner stays where it is. */
export function sized(frame: Frame, wider: number, higher: number): Frame {
  const width = within(frame.width + wider, SMALLEST, 1 - frame.x);
  const height = within(frame.height + higher, SMALLEST, 1 - frame.y);
  return { ...frame, width, height };
}

/** The outline of a mark on a picture of this size, as SVG and canvases take it. */
export function outline(mark: Mark, width: number, height: number): string {
  const at = (x: number, y: number) => `${(x * width).toFixed(1)} ${(y * height).toFixed(1)}`;
  if (mark.kind === 'stroke') {
    const [first = [0, 0], ...rest] = mark.points;
    // A dot is a line as well.
    const others = rest.length > 0 ? rest : [first];
    return `M${at(...first)} ${others.map((point) => `L${at(...point)}`).join(' ')}`;
  }
  const [right, bottom] = [mark.x + mark.width, mark.y + mark.height];
  const corners = [at(right, mark.y), at(right, bottom), at(mark.x, bottom)];
  return `M${at(mark.x, mark.y)} L${corners.join(' L')} Z`;
}

/** The lines of a mark: a pale one below keeps the coloured one apart from the picture. */
export function linesOf(colour: Colour, width: number, height: number) {
  const thickness = Math.max(width, height) / 140;
  return [
    { colour: '#ffffff', thickness: thickness * 1.8 },
    { colour: COLOURS[colour], thickness },
  ];
}
