import { compileGsub, type Substitute } from './compileGsub.ts';
import type { FaceData, KernSubtable } from './faceData.ts';
import { classesOf, groupsOf } from './flatLists.ts';

/** The data of a face, ready to be asked for every letter. */
export interface CompiledFace {
  /** The glyph of a letter; 0 when the face has none. */
  glyph(codePoint: number): number;
  substitute: Substitute;
  /** How much closer together, or further apart, two glyphs stand. */
  kern(first: number, second: number): number;
}

const compiled = new WeakMap<FaceData, CompiledFace>();

export function compileFace(face: FaceData): CompiledFace {
  let known = compiled.get(face);
  if (!known) {
    known = {
      glyph: (codePoint) => glyphIn(face.cmap, codePoint),
      substitute: compileGsub(face.gsub),
      kern: compileKern(face.kern),
    };
    compiled.set(face, known);
  }
  return known;
}

function glyphIn(cmap: FaceData['cmap'], codePoint: number): number {
  let [low, high] = [0, cmap.length - 1];
  while (low <= high) {
    const middle = (low + high) >> 1;
    const [first = 0, count = 0, glyph = 0] = cmap[middle] ?? [];
    if (codePoint < first) high = middle - 1;
    else if (codePoint >= first + count) low = middle + 1;
    else return glyph + codePoint - first;
  }
  return 0;
}

function compileKern(kern: FaceData['kern']): CompiledFace['kern'] {
  let lookups: KernPair[][] | undefined;
  const pairs = new Map<number, number>();
  return (first, second) => {
    const key = first * 0x10000 + second;
    let sum = pairs.get(key);
    if (sum === undefined) {
      lookups ??= kern.map((subtables) => subtables.map(compileKernSubtable));
      sum = 0;
      for (const subtables of lookups) sum += firstAnswer(subtables, first, second);
      pairs.set(key, sum);
    }
    return sum;
  };
}

function firstAnswer(subtables: readonly KernPair[], first: number, second: number): number {
  for (const pair of subtables) {
    const value = pair(first, second);
    if (value !== undefined) return value;
  }
  return 0;
}

/** Undefined leaves the pair to the next subtable. */
type KernPair = (first: number, second: number) => number | undefined;

export function compileKernSubtable(subtable: KernSubtable): KernPair {
  if (subtable.format === 1) {
    const pairs = new Map(
      subtable.coverage.map((glyph, at) => [glyph, classesOf(subtable.pairs[at] ?? [])]),
    );
    return (first, second) => pairs.get(first)?.get(second);
  }
  const covered = new Set(subtable.coverage);
  const [class1, class2] = [classesOf(subtable.class1), classesOf(subtable.class2)];
  const values = new Map(
    groupsOf(subtable.values, 3).map(([one = 0, other = 0, value = 0]) => [
      one * 0x10000 + other,
      value,
    ]),
  );
  return (first, second) =>
    covered.has(first)
      ? (values.get((class1.get(first) ?? 0) * 0x10000 + (class2.get(second) ?? 0)) ?? 0)
      : undefined;
}
