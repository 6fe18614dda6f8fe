import { compileContextSubtable, type Context } from './compileContext.ts';
import type { FaceData, Lookup } from './faceData.ts';
import { classesOf, groupsOf } from './flatLists.ts';

/** The glyphs that a text shows in the place of those of its letters. */
export type Substitute = (glyphs: readonly number[]) => readonly number[];

/** All glyphs after a lookup has changed some, and how many of them it is through with. */
interface Changed {
  glyphs: readonly number[];
  consumed: number;
}

type Apply = (glyphs: readonly number[], at: number) => Changed | undefined;

export function compileGsub({ lookups, order, sets }: FaceData['gsub']): Substitute {
  const compiled = new Map<number, Apply>();
  const known = new Map<number, ReadonlySet<number>>();
  const setOf = (id: number) => {
    let set = known.get(id);
    if (!set) known.set(id, (set = glyphsIn(sets[id] ?? [])));
    return set;
  };
  const lookupOf = (index: number) => {
    let apply = compiled.get(index);
    if (!apply) {
      const lookup = lookups[index];
      apply = lookup ? compileLookup(lookup, setOf, lookupOf) : () => undefined;
      compiled.set(index, apply);
    }
    return apply;
  };
  return (letters) => {
    let glyphs = letters;
    for (const index of order) {
      const apply = lookupOf(index);
      for (let at = 0; at < glyphs.length;) {
        const changed = apply(glyphs, at);
        if (changed) glyphs = changed.glyphs;
        at += changed ? changed.consumed : 1;
      }
    }
    return glyphs;
  };
}

function glyphsIn(ranges: readonly number[]): ReadonlySet<number> {
  return new Set(
    groupsOf(ranges, 2).flatMap(([first = 0, count = 0]) =>
      Array.from({ length: count }, (_, place) => first + place),
    ),
  );
}

function compileLookup(
  lookup: Lookup,
  setOf: (id: number) => ReadonlySet<number>,
  lookupOf: (index: number) => Apply,
): Apply {
  if (lookup.type === 1) return single(lookup.subtables);
  if (lookup.type === 2) return multiple(lookup.subtables);
  if (lookup.type === 4) return ligature(lookup.subtables);
  const contexts = lookup.subtables.map((subtable) => compileContextSubtable(subtable, setOf));
  // Some fonts have dozens, and most letters begin none.
  const byGlyph = new Map<number, readonly Context[]>();
  return (glyphs, at) => {
    const glyph = glyphs[at] ?? -1;
    let possible = byGlyph.get(glyph);
    if (!possible) {
      possible = contexts.filter((context) => context.beginsWith(glyph));
      byGlyph.set(glyph, possible);
    }
    return inContext(possible, lookupOf, glyphs, at);
  };
}

function single(subtables: readonly (readonly number[])[]): Apply {
  // Of two subtables that know a glyph the first one counts, so it comes last here.
  const pairs = new Map(subtables.toReversed().flatMap((pairs) => [...classesOf(pairs)]));
  return (glyphs, at) => {
    const other = pairs.get(glyphs[at] ?? -1);
    return other === undefined ? undefined : { glyphs: glyphs.with(at, other), consumed: 1 };
  };
}

function multiple(subtables: Extract<Lookup, { type: 2 }>['subtables']): Apply {
  const sequences = new Map(
    subtables
      .toReversed()
      .flatMap(({ coverage, sequences }) =>
        coverage.map((glyph, place) => [glyph, sequences[place] ?? []] as const),
      ),
  );
  return (glyphs, at) => {
    const sequence = sequences.get(glyphs[at] ?? -1);
    return sequence && { glyphs: glyphs.toSpliced(at, 1, ...sequence), consumed: sequence.length };
  };
}

interface Ligature {
  glyph: number;
  rest: readonly number[];
}

function ligature(subtables: readonly (readonly number[])[]): Apply {
  const byFirst = new Map(subtables.toReversed().flatMap((list) => [...ligaturesIn(list)]));
  return (glyphs, at) => {
    const found = byFirst
      .get(glyphs[at] ?? -1)
      ?.find(({ rest }) => rest.every((glyph, place) => glyphs[at + 1 + place] === glyph));
    return (
      found && { glyphs: glyphs.toSpliced(at, 1 + found.rest.length, found.glyph), consumed: 1 }
    );
  };
}

function ligaturesIn(list: readonly number[]): Map<number, Ligature[]> {
  const byFirst = new Map<number, Ligature[]>();
  for (let at = 0; at < list.length;) {
    const [first = 0, glyph = 0, count = 0] = list.slice(at, at + 3);
    const known = byFirst.get(first) ?? [];
    known.push({ glyph, rest: list.slice(at + 3, at + 3 + count) });
    byFirst.set(first, known);
    at += 3 + count;
  }
  return byFirst;
}

function inContext(
  contexts: readonly Context[],
  lookupOf: (index: number) => Apply,
  glyphs: readonly number[],
  at: number,
): Changed | undefined {
  for (const { matchAt } of contexts) {
    const match = matchAt(glyphs, at);
    if (!match) continue;
    let { length } = match;
    let now = glyphs;
    for (const [place = 0, index = 0] of groupsOf(match.records, 2)) {
      if (place >= length) continue;
      const changed = lookupOf(index)(now, at + place);
      if (!changed) continue;
      length += changed.glyphs.length - now.length;
      now = changed.glyphs;
    }
    return { glyphs: now, consumed: Math.max(1, length) };
  }
  return undefined;
}
