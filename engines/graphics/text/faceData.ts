import * as v from 'valibot';

// What lines need to know of the letters of one face: a small file beside its font. Lengths are in units of its em.

const Numbers = v.array(v.number());

/** Adjustments of pairs: by their glyphs, or by the classes of these. */
const KernSubtable = v.variant('format', [
  v.object({
    format: v.literal(1),
    /** The first glyphs. */
    coverage: Numbers,
    /** Of each of them: second glyph, value, second glyph, value, … */
    pairs: v.array(Numbers),
  }),
  v.object({
    format: v.literal(2),
    coverage: Numbers,
    /** Glyph, class, glyph, class, …; whatever is not listed has class 0. */
    class1: Numbers,
    class2: Numbers,
    /** Class of the first glyph, class of the second, value, … */
    values: Numbers,
  }),
]);

const ContextRule = v.object({
  /** What follows the first glyph. */
  i: Numbers,
  /** What stands before it, the nearest first. */
  b: Numbers,
  /** What stands behind it all. */
  l: Numbers,
  /** Position, lookup, position, lookup, … */
  r: Numbers,
});

/** Where other lookups apply: among these glyphs, among glyphs of these classes, or of these sets. */
const ContextSubtable = v.variant('format', [
  v.object({ format: v.literal(1), coverage: Numbers, sets: v.array(v.array(ContextRule)) }),
  v.object({
    format: v.literal(2),
    coverage: Numbers,
    bc: Numbers,
    ic: Numbers,
    lc: Numbers,
    sets: v.array(v.array(ContextRule)),
  }),
  v.object({
    format: v.literal(3),
    backtrack: Numbers,
    input: Numbers,
    lookahead: Numbers,
    records: Numbers,
  }),
]);

const Lookup = v.variant('type', [
  /** Glyph, the one in its place, … */
  v.object({ type: v.literal(1), subtables: v.array(Numbers) }),
  v.object({
    type: v.literal(2),
    subtables: v.array(v.object({ coverage: Numbers, sequences: v.array(Numbers) })),
  }),
  /** First glyph, ligature, how many follow, these, … */
  v.object({ type: v.literal(4), subtables: v.array(Numbers) }),
  v.object({ type: v.picklist([5, 6]), subtables: v.array(ContextSubtable) }),
]);

export const FaceDataSchema = v.object({
  unitsPerEm: v.number(),
  ascender: v.number(),
  /** Below the baseline, so negative. */
  descender: v.number(),
  /** By glyph. */
  advances: Numbers,
  /** First letter, how many, the glyph of the first; sorted. */
  cmap: v.array(v.tuple([v.number(), v.number(), v.number()])),
  kern: v.array(v.array(KernSubtable)),
  gsub: v.object({
    lookups: v.record(v.string(), Lookup),
    /** The lookups that every text passes; the others are called by these. */
    order: Numbers,
    /** First glyph, how many, first glyph, how many, … */
    sets: v.record(v.string(), Numbers),
  }),
});

export type FaceData = v.InferOutput<typeof FaceDataSchema>;
export type KernSubtable = v.InferOutput<typeof KernSubtable>;
export type ContextSubtable = v.InferOutput<typeof ContextSubtable>;
export type ContextRule = v.InferOutput<typeof ContextRule>;
export type Lookup = v.InferOutput<typeof Lookup>;
