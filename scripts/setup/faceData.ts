import {
  create,
  type ClassDef,
  type Coverage,
  type Font,
  type LayoutTable,
  type LookupRecord,
  type RuleSets,
  type Subtable,
} from 'fontkit';
import type {
  ContextSubtable,
  FaceData,
  KernSubtable,
  Lookup,
} from '../../engines/graphics/text/faceData.ts';

/** What every text passes in browsers, as long as it is of no language with forms of its own. */
const FEATURES = ['ccmp', 'locl', 'rlig', 'liga', 'clig', 'calt'];
const MARK = 3;
/** Soft hyphens, marks of direction and the like: letters beside them stand as if there were none. */
const UNSEEN = [0xad, 0x200b, 0x200c, 0x200d, 0x200e, 0x200f, 0x2060, 0xfeff];

/** No font has as many lookups. */
const TAKEN = 0xffff;

/** The widths of a font's letters, and all that changes them beside others. */
export function readFaceData(file: Buffer): FaceData {
  const font = create(file);
  const advances = advancesOf(font);
  // Where all letters are as wide as one another, none changes a width.
  const isEven = new Set(advances.filter((advance) => advance > 0)).size === 1;
  const gsub = gsubOf(isEven ? undefined : font.GSUB);
  const taken: Lookup = { type: 2, subtables: [{ coverage: [font.numGlyphs], sequences: [[]] }] };
  return {
    unitsPerEm: font.unitsPerEm,
    ascender: font.ascent,
    descender: font.descent,
    advances,
    cmap: cmapOf(font),
    kern: kernOf(font.GPOS),
    gsub: { ...gsub, lookups: { ...gsub.lookups, [TAKEN]: taken }, order: [TAKEN, ...gsub.order] },
  };
}

/** Marks stand over the letter before them, so their own widths do not count. */
function advancesOf({ GDEF, hmtx, numGlyphs }: Font): number[] {
  const classes = new Map(classesIn(GDEF?.glyphClassDef));
  const { metrics } = hmtx;
  return Array.from({ length: numGlyphs }, (_, glyph) =>
    classes.get(glyph) === MARK ? 0 : metrics.get(Math.min(glyph, metrics.length - 1)).advance,
  );
}

function cmapOf(font: Font): FaceData['cmap'] {
  const ranges: FaceData['cmap'] = [];
  const letters = [...new Set([...font.characterSet, ...UNSEEN])].toSorted((a, b) => a - b);
  for (const letter of letters) {
    const glyph = UNSEEN.includes(letter) ? font.numGlyphs : font.glyphForCodePoint(letter).id;
    const last = ranges.at(-1);
    if (last && letter === last[0] + last[1] && glyph === last[2] + last[1]) last[1] += 1;
    else ranges.push([letter, 1, glyph]);
  }
  return ranges;
}

function kernOf(table: LayoutTable | undefined): FaceData['kern'] {
  if (!table) return [];
  return lookupsOf(table, ['kern']).map((index) =>
    subtablesOf(table, index).flatMap((subtable) => kernSubtable(subtable) ?? []),
  );
}

function kernSubtable(subtable: Subtable): KernSubtable | undefined {
  const { pairSets, classRecords, classDef1, classDef2 } = subtable;
  const coverage = glyphsIn(subtable.coverage);
  if (pairSets) {
    const pairs = pairSets
      .toArray()
      .map((set) => set.flatMap((pair) => [pair.secondGlyph, pair.value1?.xAdvance ?? 0]));
    return { format: 1, coverage, pairs };
  }
  if (!classRecords) return undefined;
  const values = classRecords
    .toArray()
    .flatMap((records, one) =>
      records
        .toArray()
        .flatMap(({ value1 }, other) => (value1?.xAdvance ? [one, other, value1.xAdvance] : [])),
    );
  const [class1, class2] = [classesIn(classDef1).flat(), classesIn(classDef2).flat()];
  return { format: 2, coverage, class1, class2, values };
}

function gsubOf(table: LayoutTable | undefined): FaceData['gsub'] {
  const lookups: FaceData['gsub']['lookups'] = {};
  if (!table) return { lookups, order: [], sets: {} };
  const sets = new Map<string, number>();
  const setOf = (coverage: Coverage) => {
    const ranges = JSON.stringify(rangesOf(glyphsIn(coverage)));
    const known = sets.get(ranges) ?? sets.size;
    sets.set(ranges, known);
    return known;
  };
  const order = lookupsOf(table, FEATURES);
  const wanted = [...order];
  for (const index of wanted) {
    const lookup = gsubLookup(subtablesOf(table, index), setOf);
    if (!lookup) continue;
    lookups[index] = lookup;
    if (lookup.type !== 5 && lookup.type !== 6) continue;
    // They call others, which belong to the data too.
    const called = lookup.subtables.flatMap(recordsIn).filter((_, at) => at % 2 === 1);
    for (const other of called) if (!wanted.includes(other)) wanted.push(other);
  }
  const ranges = [...sets.keys()].map((ranges, id) => [id, JSON.parse(ranges)]);
  return { lookups, order, sets: Object.fromEntries(ranges) };
}

const recordsIn = (subtable: ContextSubtable) =>
  subtable.format === 3 ? subtable.records : subtable.sets.flat().flatMap(({ r }) => r);

function gsubLookup(
  subtables: readonly Subtable[],
  setOf: (coverage: Coverage) => number,
): Lookup | undefined {
  const [first] = subtables;
  if (first?.substitute || first?.deltaGlyphID !== undefined) {
    return { type: 1, subtables: subtables.map(singlePairs) };
  }
  if (first?.sequences) {
    const multiple = subtables.map(({ coverage, sequences }) => ({
      coverage: glyphsIn(coverage),
      sequences: sequences?.toArray() ?? [],
    }));
    return { type: 2, subtables: multiple };
  }
  if (first?.ligatureSets) return { type: 4, subtables: subtables.map(ligatures) };
  const contexts = subtables.flatMap((subtable) => contextSubtable(subtable, setOf) ?? []);
  return contexts.length > 0 ? { type: 6, subtables: contexts } : undefined;
}

function singlePairs({ coverage, substitute, deltaGlyphID = 0 }: Subtable): number[] {
  return glyphsIn(coverage).flatMap((glyph, at) => [
    glyph,
    substitute ? substitute.get(at) : (glyph + deltaGlyphID) & 0xffff,
  ]);
}

function ligatures({ coverage, ligatureSets }: Subtable): number[] {
  return glyphsIn(coverage).flatMap((first, at) =>
    (ligatureSets?.get(at) ?? []).flatMap(({ glyph, components }) => [
      first,
      glyph,
      components.length,
      ...components,
    ]),
  );
}

function contextSubtable(
  subtable: Subtable,
  setOf: (coverage: Coverage) => number,
): ContextSubtable | undefined {
  const coverage = glyphsIn(subtable.coverage);
  const byGlyph = subtable.chainRuleSets ?? subtable.ruleSets;
  if (byGlyph) return { format: 1, coverage, sets: rulesIn(byGlyph) };
  const byClass = subtable.chainClassSet ?? subtable.classSet;
  if (byClass) {
    const ic = classesIn(subtable.inputClassDef ?? subtable.classDef).flat();
    const bc = classesIn(subtable.backtrackClassDef).flat();
    const lc = classesIn(subtable.lookaheadClassDef).flat();
    return { format: 2, coverage, bc, ic, lc, sets: rulesIn(byClass) };
  }
  const input = subtable.inputCoverage ?? subtable.coverages;
  return (
    input && {
      format: 3,
      backtrack: (subtable.backtrackCoverage ?? []).map(setOf),
      input: input.map(setOf),
      lookahead: (subtable.lookaheadCoverage ?? []).map(setOf),
      records: recordPairs(subtable.lookupRecords),
    }
  );
}

const rulesIn = (sets: RuleSets) =>
  sets.map((rules) =>
    (rules ?? []).map((rule) => ({
      i: rule.input ?? rule.classes ?? [],
      b: rule.backtrack ?? [],
      l: rule.lookahead ?? [],
      r: recordPairs(rule.lookupRecords),
    })),
  );

const recordPairs = (records: readonly LookupRecord[] = []) =>
  records.flatMap(({ sequenceIndex, lookupListIndex }) => [sequenceIndex, lookupListIndex]);

/** The lookups of some features, in the order in which they apply. */
function lookupsOf({ scriptList, featureList }: LayoutTable, tags: readonly string[]): number[] {
  const features = scriptList.flatMap(({ script }) => script.defaultLangSys?.featureIndexes ?? []);
  const lookups = features.flatMap((index) => {
    const found = featureList[index];
    return found && tags.includes(found.tag) ? found.feature.lookupListIndexes : [];
  });
  return [...new Set(lookups)].toSorted((a, b) => a - b);
}

const subtablesOf = ({ lookupList }: LayoutTable, index: number) =>
  lookupList.get(index).subTables.map((subtable) => subtable.extension ?? subtable);

const between = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, at) => first + at);

const glyphsIn = (coverage: Coverage | undefined) =>
  coverage?.glyphs ??
  (coverage?.rangeRecords ?? []).flatMap(({ start, end }) => between(start, end));

/** Each glyph with its class; those of class 0 need not be named. */
function classesIn(classes: ClassDef | null | undefined): [glyph: number, of: number][] {
  const { startGlyph = 0, classValueArray = [], classRangeRecord = [] } = classes ?? {};
  const listed = classValueArray.map((of, at): [number, number] => [startGlyph + at, of]);
  const ranged = classRangeRecord.flatMap((range) =>
    between(range.start, range.end).map((glyph): [number, number] => [glyph, range.class]),
  );
  return [...listed, ...ranged].filter(([, of]) => of !== 0);
}

/** First glyph, how many, first glyph, how many, … */
function rangesOf(glyphs: readonly number[]): number[] {
  const ranges: number[] = [];
  for (const [at, glyph] of glyphs.entries()) {
    if (at > 0 && glyph === (glyphs[at - 1] ?? 0) + 1) ranges.push((ranges.pop() ?? 0) + 1);
    else ranges.push(glyph, 1);
  }
  return ranges;
}
