declare module 'fontverter' {
  const fontverter: { convert(font: Buffer, to: 'sfnt' | 'woff' | 'woff2'): Promise<Buffer> };
  export default fontverter;
}

declare module 'subset-font' {
  interface Options {
    targetFormat: 'sfnt' | 'woff' | 'woff2';
    noHinting?: boolean;
    keepFeatures?: string[];
  }
  export default function subsetFont(font: Buffer, text: string, options: Options): Promise<Buffer>;
}

/** Of the tables of a font, what its face data is made from. */
declare module 'fontkit' {
  interface List<Item> {
    length: number;
    get(at: number): Item;
    toArray(): Item[];
  }
  interface Coverage {
    glyphs?: number[];
    rangeRecords?: { start: number; end: number }[];
  }
  interface ClassDef {
    startGlyph?: number;
    classValueArray?: number[];
    classRangeRecord?: { start: number; end: number; class: number }[];
  }
  interface LookupRecord {
    sequenceIndex: number;
    lookupListIndex: number;
  }
  interface Rule {
    input?: number[];
    classes?: number[];
    backtrack?: number[];
    lookahead?: number[];
    lookupRecords: LookupRecord[];
  }
  type RuleSets = (Rule[] | null)[];
  interface Adjustment {
    value1?: { xAdvance?: number };
  }
  /** Which members there are tells its kind. */
  interface Subtable {
    extension?: Subtable;
    coverage?: Coverage;
    deltaGlyphID?: number;
    substitute?: List<number>;
    sequences?: List<number[]>;
    ligatureSets?: List<{ glyph: number; components: number[] }[]>;
    ruleSets?: RuleSets;
    chainRuleSets?: RuleSets;
    classSet?: RuleSets;
    chainClassSet?: RuleSets;
    classDef?: ClassDef;
    backtrackClassDef?: ClassDef | null;
    inputClassDef?: ClassDef;
    lookaheadClassDef?: ClassDef | null;
    coverages?: Coverage[];
    backtrackCoverage?: Coverage[];
    inputCoverage?: Coverage[];
    lookaheadCoverage?: Coverage[];
    lookupRecords?: LookupRecord[];
    pairSets?: List<(Adjustment & { secondGlyph: number })[]>;
    classDef1?: ClassDef;
    classDef2?: ClassDef;
    classRecords?: List<List<Adjustment>>;
  }
  interface LayoutTable {
    scriptList: { script: { defaultLangSys: { featureIndexes: number[] } | null } }[];
    featureList: { tag: string; feature: { lookupListIndexes: number[] } }[];
    lookupList: List<{ subTables: Subtable[] }>;
  }
  interface Font {
    unitsPerEm: number;
    ascent: number;
    descent: number;
    numGlyphs: number;
    characterSet: number[];
    glyphForCodePoint(codePoint: number): { id: number };
    hmtx: { metrics: List<{ advance: number }> };
    GDEF?: { glyphClassDef?: ClassDef | null };
    GSUB?: LayoutTable;
    GPOS?: LayoutTable;
  }
  export function create(file: Buffer): Font;
}
