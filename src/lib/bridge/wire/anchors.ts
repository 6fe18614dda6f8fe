import * as v from 'valibot';
import { siteVersionIdSchema } from './identifiers.ts';

export const PAGE_ANCHOR_MAX_ELEMENTS = 40;

const textOf = (least: number, most: number) =>
  v.pipe(v.string(), v.minLength(least), v.maxLength(most));
const shortId = textOf(1, 200);
const quote = v.pipe(v.string(), v.maxLength(2000));
const length = v.pipe(v.number(), v.minValue(0));

/** A passage between two cursors of the editor that owns the text. */
const rangeSchema = v.object({
  start: textOf(1, 512),
  end: textOf(1, 512),
  /** Which occurrence of the quoted text is meant. */
  occurrence: v.pipe(v.number(), v.integer(), v.minValue(0), v.maxValue(10_000)),
});

/** An element of a web page, as a page finds it again. */
export const pageElementSchema = v.object({
  locator: textOf(1, 512),
  tag: textOf(1, 64),
  file: v.optional(textOf(1, 1024)),
});

const area = { x: v.number(), y: v.number(), w: length, h: length };
const suggestionId = v.optional(shortId);

/** The piece of content that a comment is about. */
export const anchorSchema = v.variant('type', [
  v.object({ type: v.literal('object'), objectId: shortId, suggestionId }),
  v.object({
    type: v.literal('slide'),
    slideId: shortId,
    shapeId: v.optional(shortId),
    range: v.optional(rangeSchema),
    quote: v.optional(quote),
    suggestionId,
  }),
  v.object({ type: v.literal('message'), messageId: shortId, suggestionId }),
  v.object({ type: v.literal('text-range'), start: v.number(), end: v.number(), suggestionId }),
  v.object({ type: v.literal('text'), blockId: shortId, range: rangeSchema, quote, suggestionId }),
  v.object({
    type: v.literal('node'),
    nodeId: shortId,
    range: v.optional(rangeSchema),
    quote: v.optional(quote),
    suggestionId,
  }),
  v.object({
    type: v.literal('board'),
    boardId: shortId,
    target: v.variant('type', [
      v.object({ type: v.literal('region'), ...area }),
      v.object({ type: v.literal('node'), shapeId: shortId }),
    ]),
    at: v.optional(v.object({ version: v.pipe(v.number(), v.integer(), v.minValue(0)) })),
    suggestionId,
  }),
  v.object({
    type: v.literal('page'),
    path: textOf(1, 1024),
    elements: v.pipe(
      v.array(pageElementSchema),
      v.minLength(1),
      v.maxLength(PAGE_ANCHOR_MAX_ELEMENTS),
    ),
    /** A drawn area, with the page's width at that moment. */
    zone: v.optional(v.object({ ...area, width: v.pipe(v.number(), v.gtValue(0)) })),
    quote: v.optional(quote),
    deployment: v.optional(siteVersionIdSchema),
    source: v.optional(
      v.object({ file: textOf(1, 1024), range: rangeSchema, tag: textOf(2, 2000) }),
    ),
    suggestionId,
  }),
  v.object({
    type: v.literal('cell'),
    sheet: textOf(1, 200),
    ref: v.pipe(
      v.string(),
      v.regex(/^[A-Z]{1,3}[1-9]\d{0,6}$/),
      v.check(isInsideWorksheet, "A1 reference outside a worksheet's bounds"),
    ),
    quote: v.optional(quote),
    suggestionId,
  }),
]);

export type CommentAnchor = v.InferOutput<typeof anchorSchema>;

function isInsideWorksheet(reference: string): boolean {
  const [letters = ''] = /^[A-Z]*/.exec(reference) ?? [];
  const column = [...letters].reduce((sum, letter) => sum * 26 + letter.charCodeAt(0) - 64, 0);
  return column <= 16_384 && Number(reference.slice(letters.length)) <= 1_048_576;
}
