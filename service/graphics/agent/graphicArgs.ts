import * as v from 'valibot';

// Models have little room: limits are checked without a word in the schema, a shape is any record, and whoever sends a
// wrong one reads what is wrong with it.

const LARGEST_BOARD = 10_000;
const MOST = { shapes: 2_000, boards: 20, title: 300 };

const side = v.pipe(
  v.number(),
  v.check((side) => side >= 16 && side <= LARGEST_BOARD, `From 16 to ${LARGEST_BOARD}`),
);
const shape = v.record(v.string(), v.unknown());
const shapes = v.pipe(
  v.array(shape),
  v.check(({ length }) => length <= MOST.shapes, `At most ${MOST.shapes} at once`),
);
const board = v.object({ name: v.string(), width: side, height: side, shapes });

export const graphicArgs = v.object({
  artifact: v.optional(v.pipe(v.string(), v.description('Id or title; alone, reads it'))),
  title: v.optional(
    v.pipe(
      v.string(),
      v.trim(),
      v.check(({ length }) => length > 0 && length <= MOST.title, `1 to ${MOST.title} letters`),
      v.description('Of a new one'),
    ),
  ),
  boards: v.optional(
    v.pipe(
      v.array(board),
      v.check(({ length }) => length <= MOST.boards, `At most ${MOST.boards} at once`),
      v.description('New ones'),
    ),
  ),
  board: v.optional(
    v.pipe(
      v.number(),
      v.check((place) => Number.isInteger(place) && place > 0, 'Counted from 1'),
      v.description('From 1: where new shapes stand, and which you see'),
    ),
  ),
  shapes: v.optional(
    v.pipe(
      shapes,
      v.description(
        'With an id that is there: what changes. Places count from the board’s corner. kind: rect (x y w h rx), ellipse (cx cy rx ry), line, arrow (x1 y1 x2 y2), path (d), pen (points), text (x, y: first baseline, text fontSize bold wrapWidth align fontFamily; text: words or runs [{text bold fontSize color href}]), image (x y w h, href: a file of the conversation), table (x y, cols rows: sizes, cells: [[{text bg align}]]). All: id fill stroke strokeWidth opacity rotation',
      ),
    ),
  ),
  remove: v.optional(v.pipe(v.array(v.string()), v.description('Ids of shapes'))),
});
export type GraphicArgs = v.InferOutput<typeof graphicArgs>;
