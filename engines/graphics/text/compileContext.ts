import type { ContextRule, ContextSubtable } from './faceData.ts';
import { classesOf } from './flatLists.ts';

/** What matches at a place: how many glyphs, and which lookups apply there. */
export interface ContextMatch {
  length: number;
  /** Position, lookup, position, lookup, … */
  records: readonly number[];
}

type FindContext = (glyphs: readonly number[], at: number) => ContextMatch | undefined;

export interface Context {
  /** Whether it can match where this glyph stands. */
  beginsWith(glyph: number): boolean;
  matchAt: FindContext;
}

type Fits = (glyph: number | undefined) => boolean;

/** `setOf` answers the glyphs of a set by its id. */
export function compileContextSubtable(
  subtable: ContextSubtable,
  setOf: (id: number) => ReadonlySet<number>,
): Context {
  if (subtable.format === 3) {
    const fits = (ids: readonly number[]) =>
      ids.map(
        (id): Fits =>
          (glyph) =>
            glyph !== undefined && setOf(id).has(glyph),
      );
    const rest = fits(subtable.input.slice(1));
    const [before, behind] = [fits(subtable.backtrack), fits(subtable.lookahead)];
    const match = { length: subtable.input.length, records: subtable.records };
    const [first] = subtable.input;
    return {
      beginsWith: (glyph) => first === undefined || setOf(first).has(glyph),
      matchAt: (glyphs, at) =>
        stands(glyphs, at, match.length, before, rest, behind) ? match : undefined,
    };
  }
  const { coverage, sets } = subtable;
  const covered = new Map(coverage.map((glyph, place) => [glyph, place]));
  const same =
    (wanted: number): Fits =>
    (glyph) =>
      glyph === wanted;
  const byClass = (list: readonly number[]) => {
    const classes = classesOf(list);
    return (wanted: number): Fits =>
      (glyph) =>
        glyph !== undefined && (classes.get(glyph) ?? 0) === wanted;
  };
  const ruled = (before: typeof same, input: typeof same, behind: typeof same) =>
    sets.map((rules) => rules.map((rule) => compileRule(rule, before, input, behind)));
  const beginsWith = (glyph: number) => covered.has(glyph);
  if (subtable.format === 1) {
    const rules = ruled(same, same, same);
    const rulesOf = (glyph: number) => rules[covered.get(glyph) ?? -1];
    return {
      beginsWith,
      matchAt: (glyphs, at) => firstMatch(rulesOf(glyphs[at] ?? -1), glyphs, at),
    };
  }
  const classes = classesOf(subtable.ic);
  const rules = ruled(byClass(subtable.bc), byClass(subtable.ic), byClass(subtable.lc));
  const rulesOf = (glyph: number) => rules[classes.get(glyph) ?? 0];
  return { beginsWith, matchAt: (glyphs, at) => firstMatch(rulesOf(glyphs[at] ?? -1), glyphs, at) };
}

function firstMatch(
  rules: readonly FindContext[] | undefined,
  glyphs: readonly number[],
  at: number,
): ContextMatch | undefined {
  for (const rule of rules ?? []) {
    const match = rule(glyphs, at);
    if (match) return match;
  }
  return undefined;
}

function compileRule(
  rule: ContextRule,
  ofBefore: (entry: number) => Fits,
  ofInput: (entry: number) => Fits,
  ofBehind: (entry: number) => Fits,
): FindContext {
  const [before, input] = [rule.b.map(ofBefore), rule.i.map(ofInput)];
  const behind = rule.l.map(ofBehind);
  const match = { length: 1 + input.length, records: rule.r };
  return (glyphs, at) =>
    stands(glyphs, at, match.length, before, input, behind) ? match : undefined;
}

/** Whether all stands around the first glyph: the others of the input, what comes before them, and behind. */
function stands(
  glyphs: readonly number[],
  at: number,
  length: number,
  before: readonly Fits[],
  rest: readonly Fits[],
  behind: readonly Fits[],
): boolean {
  return (
    rest.every((fits, place) => fits(glyphs[at + 1 + place])) &&
    before.every((fits, place) => fits(glyphs[at - 1 - place])) &&
    behind.every((fits, place) => fits(glyphs[at + length + place]))
  );
}
