import type { Font } from '../../text/font.ts';

export interface LetterFace {
  font: Font;
  /** Its family has none that leans. */
  slant: boolean;
}

export interface LetterLook {
  family: string;
  weight: number;
  italic: boolean;
}

export type FaceFor = (look: LetterLook) => LetterFace;

export interface Look extends LetterLook {
  size: number;
  fill: string;
  spacing: number;
  /** How far above the line its letters stand. */
  raised: number;
  underlined: boolean;
  struck: boolean;
}

/** Letters of one look, all in one font of ours or none of them. */
export interface Stretch {
  text: string;
  look: Look;
  face: LetterFace;
  isOurs: boolean;
  letters: readonly Letter[];
  width: number;
}

/** Where a letter stands in its stretch; lengths are those of the drawing. */
export interface Letter {
  glyph: number;
  /** Of one that our font lacks. */
  text: string;
  at: number;
  advance: number;
  right: number;
  up: number;
}

export function setLetters(text: string, look: Look, faceFor: FaceFor): Stretch[] {
  const face = faceFor(look);
  return splitByFont(text.replaceAll(/\s/g, ' '), face.font).map((part) => {
    const letters = part.isOurs ? shape(part.text, look, face.font) : guess(part.text, look);
    const width = letters.reduce((sum, { advance }) => sum + advance, 0);
    return { ...part, look, face, letters, width };
  });
}

function splitByFont(text: string, font: Font): { text: string; isOurs: boolean }[] {
  const all = Array.from(text, (letter) => ({
    letter,
    isOurs: font.glyphOf(letter.codePointAt(0) ?? 0) !== 0,
  }));
  const parts: { text: string; isOurs: boolean }[] = [];
  for (const [at, { letter, isOurs }] of all.entries()) {
    const last = parts.at(-1);
    // Words that run from right to left stand in the right order only together.
    const isBetween = letter === ' ' && last?.isOurs === false && all[at + 1]?.isOurs === false;
    const isMark = /^[\p{M}\u200d]$/u.test(letter);
    if (last && (last.isOurs === isOurs || isBetween || isMark)) last.text += letter;
    else parts.push({ text: letter, isOurs });
  }
  return parts;
}

function shape(text: string, { size, spacing }: Look, font: Font): Letter[] {
  const how = { rightToLeft: false, before: '', after: '', language: '', ligatures: spacing === 0 };
  const { glyphs, clusters, advances, rights, ups } = font.shape(text, how);
  const scale = size / font.facts.unitsPerEm;
  let next = 0;
  return Array.from(glyphs, (glyph, place) => {
    const at = next;
    const isLast = clusters[place] !== clusters[place + 1];
    const advance = (advances[place] ?? 0) * scale + (isLast ? spacing : 0);
    next += advance;
    const [right = 0, up = 0] = [rights[place], ups[place]];
    return { glyph, text: '', at, advance, right: right * scale, up: up * scale };
  });
}

const WIDE =
  /[\u1100-\u115f\u2e80-\ua4cf\uac00-\ud7a3\uf900-\ufaff\ufe30-\ufe4f\uff00-\uff60]|\p{Emoji_Presentation}/u;

/** Nobody knows how wide the letters of other fonts are. */
function guess(text: string, { size, spacing }: Look): Letter[] {
  let next = 0;
  return Array.from(text, (letter) => {
    const at = next;
    const ems = /\p{M}/u.test(letter) ? 0 : WIDE.test(letter) ? 1 : letter === ' ' ? 0.3 : 0.6;
    const advance = ems * size + spacing;
    next += advance;
    return { glyph: 0, text: letter, at, advance, right: 0, up: 0 };
  });
}
