import type { FontFacts } from '../fonts/fontFile.ts';
import type { Curves, Mask, Placing } from './glyphMask.ts';

/** Letters of one look: those of a file that we serve, or of whoever lends the letters that no file has. */
export interface Font {
  readonly facts: FontFacts;
  /** Under which the styles of a page have the same letters. */
  readonly inStyles: string;
  /** A language for which the page has them; for most letters it has one form. */
  readonly lang?: string;
  /** The glyph of a character; 0 when the font has none. */
  glyphOf(character: number): number;
  /** Sets a word, a blank or another stretch between two places where a line can end. */
  shape(text: string, options: ShapeOptions): Shaped;
  /** The same for many words of plain text. */
  plainWords(language: string, ligatures: boolean): (text: string) => Shaped;
  /**
   * Some fonts move letters closer to a blank, or away from it, and words are set without their blanks. Takes the
   * codes of the letters before and behind it, NaN for none.
   */
  blankKerning(before: number, after: number): number;
  outline(glyph: number): Outline;
  /** The parts of a glyph that has colours of its own, the lowest first. */
  layers(glyph: number): readonly Layer[];
}

/** Letters in their order on the screen, as glyphs; lengths are in units of the font's em. */
export interface Shaped {
  glyphs: Uint32Array;
  /** Of each glyph, where its letters begin in the text. */
  clusters: Uint32Array;
  advances: Int32Array;
  /** How far each glyph stands from its place. */
  rights: Int32Array;
  ups: Int32Array;
  width: number;
}

export interface ShapeOptions {
  rightToLeft: boolean;
  /** What stands directly before and after: letters of some scripts join over the border. */
  before: string;
  after: string;
  /** A language tag, or nothing. */
  language: string;
  ligatures: boolean;
}

/** What somebody else draws; heights are in units of the font's em, upwards. */
export interface Drawing {
  highest: number;
  lowest: number;
  draw(placing: Placing): Mask | undefined;
}

export type Outline = Curves | Drawing;

/** A part of a coloured glyph; without a colour it is drawn in that of the text. */
export interface Layer {
  outline: Outline;
  colour: readonly [red: number, green: number, blue: number, alpha: number] | undefined;
}
