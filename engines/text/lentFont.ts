import { genericFamilyFor } from '../fonts/catalogue.ts';
import type { FontFacts } from '../fonts/fontFile.ts';
import { scriptOf } from './characters.ts';
import type { Font, Layer, Outline, Shaped, ShapeOptions } from './font.ts';

export interface Look {
  family: string;
  bold: boolean;
  italic: boolean;
  /** A language tag, or nothing. */
  language: string;
}

/** One letter with its marks, or several that join; lengths are in thousandths of an em. */
export interface Sign {
  width: number;
  outline: Outline;
}

/** A look as elements of a page have it. */
export interface LookInPage {
  /** The value of `font` in styles, for letters of so many pixels. */
  font: (size: number) => string;
  lang: string;
}

/** Whoever has the letters that no file of ours has. */
export type Lender = (letters: string, look: LookInPage) => Sign;

const EM = 1000;
/** The same whoever lends, so that lines are as high on every device: Chinese letters also are as wide. */
const HEIGHTS = { unitsPerEm: EM, ascent: 1000, descent: 300, lineGap: 0 } as const;
/** Chinese letters stand lower than others: a line under them must not touch them. */
const LOWEST = -190;
const NO_LAYERS: readonly Layer[] = [];

/** Letters that no file of ours has, sign by sign; each is asked for once. */
export class LentFont implements Font {
  readonly facts: FontFacts;
  readonly inStyles: string;
  readonly lang: string;
  readonly #lend: Lender;
  readonly #look: LookInPage;
  readonly #signs: Sign[] = [];
  readonly #numbers = new Map<string, number>();
  readonly #words = new Map<string, Shaped>();

  /** Lines under and through it are as thick as those of the letters around, which have the other font. */
  constructor(lend: Lender, { family, bold, italic, language }: Look, around: FontFacts) {
    const generic = genericFamilyFor(family);
    this.inStyles = family ? `${JSON.stringify(family)}, ${generic}` : generic;
    const scale = EM / around.unitsPerEm;
    const underline = { at: LOWEST, thick: around.underline.thick * scale };
    const strike = { at: around.strike.at * scale, thick: around.strike.thick * scale };
    this.facts = { ...HEIGHTS, underline, strike, family, bold, italic };
    this.#lend = lend;
    const style = `${italic ? 'italic ' : ''}${bold ? 'bold ' : ''}`;
    this.lang = language;
    this.#look = { lang: language, font: (size) => `${style}${size}px ${this.inStyles}` };
  }

  glyphOf(character: number): number {
    return this.#numberOf(String.fromCodePoint(character));
  }

  shape(text: string, { rightToLeft }: ShapeOptions): Shaped {
    const key = `${rightToLeft ? 'r' : 'l'}${text}`;
    let shaped = this.#words.get(key);
    if (!shaped) this.#words.set(key, (shaped = this.#shape(text, rightToLeft)));
    return shaped;
  }

  #shape(text: string, rightToLeft: boolean): Shaped {
    const signs = signsIn(text);
    if (rightToLeft) signs.reverse();
    const glyphs = Uint32Array.from(signs, ({ letters }) => this.#numberOf(letters));
    const advances = Int32Array.from(glyphs, (glyph) => this.#signs[glyph - 1]?.width ?? 0);
    return {
      glyphs,
      clusters: Uint32Array.from(signs, ({ at }) => at),
      advances,
      rights: new Int32Array(glyphs.length),
      ups: new Int32Array(glyphs.length),
      width: advances.reduce((sum, advance) => sum + advance, 0),
    };
  }

  #numberOf(letters: string): number {
    let number = this.#numbers.get(letters);
    if (number === undefined) {
      number = this.#signs.push(this.#lend(letters, this.#look));
      this.#numbers.set(letters, number);
    }
    return number;
  }

  plainWords(language: string, ligatures: boolean): (text: string) => Shaped {
    const options = { rightToLeft: false, before: '', after: '', language, ligatures };
    return (text) => this.shape(text, options);
  }

  blankKerning(): number {
    return 0;
  }

  outline(glyph: number): Outline {
    return this.#signs[glyph - 1]?.outline ?? new Float32Array();
  }

  layers(): readonly Layer[] {
    return NO_LAYERS;
  }
}

let segmenter: Intl.Segmenter | undefined;
/** Letters that join with those beside them. */
const JOINING =
  /^[\p{Script=Arabic}\p{Script=Syriac}\p{Script=Nko}\p{Script=Mandaic}\p{Script=Mongolian}\p{Script=Adlam}]/u;
/** Signs that put the next letter below or beside the one before, or join both. */
const BINDING = /[\u094d\u09cd\u0a4d\u0acd\u0b4d\u0ccd\u0d4d\u1039\u17d2\u200d]$/;

/** Letters with their marks; those that look different beside each other are drawn as one. */
function signsIn(text: string): { at: number; letters: string }[] {
  const signs: { at: number; letters: string }[] = [];
  segmenter ??= new Intl.Segmenter();
  for (const { segment, index } of segmenter.segment(text)) {
    const last = signs.at(-1);
    const isBound =
      last && (BINDING.test(last.letters) || (JOINING.test(last.letters) && JOINING.test(segment)));
    if (isBound) last.letters += segment;
    else signs.push({ at: index, letters: segment });
  }
  return signs;
}

/** Where nobody lends letters, each has a box of its size in its place. */
export const lendBoxes: Lender = (letters) => {
  const character = letters.codePointAt(0) ?? 0;
  const isWide = ['han', 'kana', 'hangul'].includes(scriptOf(character)) || character >= 0xff00;
  const width = isWide ? EM : 600;
  return { width, outline: box(width) };
};

function box(width: number): Float32Array {
  const line = (x0: number, y0: number, x1: number, y1: number) => {
    return [x0, y0, (x0 + x1) / 2, (y0 + y1) / 2, x1, y1];
  };
  const around = (left: number, low: number, right: number, high: number) => [
    ...line(left, low, left, high),
    ...line(left, high, right, high),
    ...line(right, high, right, low),
    ...line(right, low, left, low),
  ];
  // The inner one goes the other way round, and so is a hole.
  return Float32Array.from([
    ...around(60, -80, width - 60, 780),
    ...around(width - 110, -30, 110, 730),
  ]);
}
