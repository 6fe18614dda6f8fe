import bidiFactory from 'bidi-js';
import {
  followsOn,
  hasRightToLeft,
  isEmoji,
  isFlagLetter,
  joins,
  mathematicalLook,
  scriptOf,
} from './characters.ts';
import type { Shaped } from './font.ts';
import type { Face, FontBook } from './fontBook.ts';
import { isPlain, lineEnds } from './lineEnds.ts';
import type { Run, Style } from './styledText.ts';
import { readableSigns } from './symbolFonts.ts';

/** A stretch of text that never changes its look, its font or its direction, and in which no line ends. */
export interface Piece {
  /** Places in the text, as its string counts them. */
  start: number;
  end: number;
  text: string;
  /** The letters that are drawn, where they are others. */
  drawn?: string;
  kind: 'letters' | 'blank' | 'tab' | 'break';
  style: Style;
  face: Face;
  shaped: Shaped;
  /** Pixels for each unit of the font. */
  scale: number;
  width: number;
  /** Even from left to right, odd from right to left. */
  level: number;
  /** A line can end behind it. */
  mayEnd: boolean;
}

export interface PieceOptions {
  fonts: FontBook;
  language: string;
  /** Korean words stay whole. */
  hangulWords: boolean;
  /** Else a text runs as its first letters do. */
  rightToLeft: boolean;
}

const bidi = bidiFactory();
const NOTHING: Shaped = {
  glyphs: new Uint32Array(),
  clusters: new Uint32Array(),
  advances: new Int32Array(),
  rights: new Int32Array(),
  ups: new Int32Array(),
  width: 0,
};
const HARD_BREAK = /[\n\v\f\r\u0085\u2028\u2029]/;

/** Cuts a text where its look, its font, its script or its direction changes, and wherever a line may end. */
export function cutPieces(runs: readonly Run[], options: PieceOptions): Piece[] {
  const text = runs.map((run) => readableSigns(run.text, run.style.family)).join('');
  const { rightToLeft } = options;
  const levels =
    rightToLeft || hasRightToLeft(text)
      ? bidi.getEmbeddingLevels(text, rightToLeft ? 'rtl' : undefined).levels
      : undefined;
  const ends = lineEnds(text, options.hangulWords);
  const plain = !rightToLeft && isPlain(text);
  const { fonts } = options;
  const language = KANA.test(text) ? 'ja' : options.language;
  const pieces: Piece[] = [];
  let start = 0;
  let limit = 0;
  for (const { text: own, style } of runs) {
    limit += own.length;
    const face = fonts.face(style.family, style.bold, style.italic);
    if (!face) return pieces;
    if (plain) {
      cutWords({ text, start, limit, style, face, ends, language }, pieces);
      start = limit;
    }
    while (start < limit) {
      const found = nextPiece({ text, start, limit, style, face, levels, ends, fonts, language });
      const mayEnd = ends[found.end] === 1;
      pieces.push(shape({ text, start, style, language }, found, mayEnd));
      start = found.end;
    }
  }
  return pieces;
}

/** The same characters look different in Japanese and in Chinese, and files often name neither. */
const KANA = /[\u3041-\u30ff]/;
const BLANK = 0x20;

interface PlainText {
  text: string;
  start: number;
  limit: number;
  style: Style;
  face: Face;
  ends: Uint8Array;
  language: string;
}

/** The short way for plain text, which is nearly all that there is. */
function cutWords(plain: PlainText, pieces: Piece[]): void {
  const { text, limit, style, face, ends, language } = plain;
  const { font } = face;
  const set = font.plainWords(language, style.spacing === 0);
  const scale = style.size / font.facts.unitsPerEm;
  for (let start = plain.start, end = start; start < limit; start = end) {
    const isBlank = text.charCodeAt(start) === BLANK;
    end = start + 1;
    while (end < limit && !ends[end] && (text.charCodeAt(end) === BLANK) === isBlank) end += 1;
    const own = text.slice(start, end);
    const shaped = set(own);
    let width = shaped.width * scale;
    if (isBlank)
      width += font.blankKerning(text.charCodeAt(start - 1), text.charCodeAt(end)) * scale;
    if (style.spacing !== 0) width += spaced(shaped) * style.spacing;
    const kind = isBlank ? 'blank' : 'letters';
    const mayEnd = ends[end] === 1;
    pieces.push({
      start,
      end,
      text: own,
      kind,
      style,
      face,
      shaped,
      scale,
      width,
      level: 0,
      mayEnd,
    });
  }
}

interface Cut {
  text: string;
  start: number;
  limit: number;
  style: Style;
  face: Face;
  levels: Uint8Array | undefined;
  ends: Uint8Array;
  fonts: FontBook;
  language: string;
}

interface Found {
  kind: Piece['kind'];
  drawn?: string;
  face: Face;
  level: number;
  end: number;
}

function nextPiece(cut: Cut): Found {
  const { text, start, limit, style, face: own, levels, ends, fonts } = cut;
  const kind = kindOf(text[start] ?? '');
  const level = levels?.[start] ?? 0;
  const look = mathematicalLook(text.codePointAt(start) ?? 0);
  if (look) {
    const end = start + String.fromCodePoint(text.codePointAt(start) ?? 0).length;
    const drawn = text.slice(start, end).normalize('NFKC');
    const meant = {
      ...style,
      bold: style.bold || look.bold,
      italic: style.italic || look.italic,
    };
    const usual = fonts.face(style.family, meant.bold, meant.italic) ?? own;
    const face = faceFor(drawn.codePointAt(0) ?? 0, NaN, { ...cut, face: usual, style: meant });
    return { kind, drawn, face, level, end };
  }
  let face = own;
  let script = '';
  let end = start;
  for (let before = 0; end < limit;) {
    const character = text.codePointAt(end) ?? 0;
    const after = end + (character > 0xffff ? 2 : 1);
    if (end > start) {
      const joined = followsOn(character, before) || isFlagPair(text, start, end, character);
      if (!joined) {
        if (ends[end] || kindOf(text[end] ?? '') !== kind || (levels?.[end] ?? 0) !== level) break;
        if (kind === 'letters') {
          if (mathematicalLook(character)) break;
          const next = scriptOf(character);
          if (next && script && next !== script) break;
          if (faceFor(character, text.charCodeAt(after), cut) !== face) break;
          script ||= next;
        }
      }
    } else if (kind === 'letters') {
      script = scriptOf(character);
      face = faceFor(character, text.charCodeAt(after), cut);
    }
    end = after;
    before = character;
    if (kind === 'break') {
      if (character === 0x0d && text[end] === '\n') end += 1;
      break;
    }
    if (kind === 'tab') break;
  }
  return { kind, face, level, end };
}

function shape(
  { text, start, style, language }: { text: string; start: number; style: Style; language: string },
  { kind, drawn, face, level, end }: Found,
  mayEnd: boolean,
): Piece {
  const own = text.slice(start, end);
  const joined = (at: number) => (joins(text.charCodeAt(at)) ? (text[at] ?? '') : '');
  const shaped =
    kind === 'tab' || kind === 'break'
      ? NOTHING
      : face.font.shape(drawn ?? own, {
          rightToLeft: level % 2 === 1,
          before: joined(start - 1),
          after: joined(end),
          language,
          ligatures: style.spacing === 0,
        });
  const scale = style.size / face.font.facts.unitsPerEm;
  const kerning =
    kind === 'blank' ? face.font.blankKerning(text.charCodeAt(start - 1), text.charCodeAt(end)) : 0;
  const width = (shaped.width + kerning) * scale + spaced(shaped) * style.spacing;
  const piece = { start, end, text: own, kind, style, face, shaped, scale, width, level, mayEnd };
  return drawn === undefined ? piece : { ...piece, drawn };
}

/** Two pieces of one, so that a line can end between them. */
export function splitPiece(piece: Piece, at: number, language: string): [Piece, Piece] {
  const { text, face, kind, level, style, start } = piece;
  const part = (from: number, to: number, mayEnd: boolean): Piece => ({
    ...shape({ text, start: from, style, language }, { kind, face, level, end: to }, mayEnd),
    start: start + from,
    end: start + to,
  });
  return [part(0, at, true), part(at, text.length, piece.mayEnd)];
}

function kindOf(letter: string): Piece['kind'] {
  if (letter === ' ') return 'blank';
  if (letter === '\t') return 'tab';
  return letter < ' ' || letter > '~' ? (HARD_BREAK.test(letter) ? 'break' : 'letters') : 'letters';
}

function isFlagPair(text: string, start: number, end: number, character: number): boolean {
  if (!isFlagLetter(character)) return false;
  let before = 0;
  for (let at = end - 2; at >= start && isFlagLetter(text.codePointAt(at) ?? 0); at -= 2) {
    before += 1;
  }
  return before % 2 === 1;
}

function faceFor(character: number, next: number, cut: Cut): Face {
  const { face: own, style, fonts, language } = cut;
  const has = own.font.glyphOf(character) !== 0;
  if (has && isRareMark(next) && own.font.glyphOf(next) === 0) {
    const marked = fonts.faceWith(String.fromCharCode(next), style.bold, style.italic);
    return marked?.font.glyphOf(character) ? marked : own;
  }
  if (has && character < 0x203c) return own;
  const letter = String.fromCodePoint(character);
  const other = isEmoji(character, next)
    ? fonts.faceWith(`${letter}\ufe0f`, false, false)
    : has
      ? own
      : fonts.faceWith(letter, style.bold, style.italic);
  return (
    other ??
    (has || SHOWS_NOTHING.test(letter) ? own : fonts.lentFace({ ...style, language }, own.font))
  );
}

/** Lines over letters, and the arrows of vectors. */
const isRareMark = (mark: number) => mark === 0x305 || (mark >= 0x20d0 && mark <= 0x20f0);

/** Signs that only steer the text, and those without a meaning that others know. */
const SHOWS_NOTHING = /^\p{C}$/u;

/** How many letters, each with its marks, take letter spacing. */
export function spaced({ clusters }: Shaped): number {
  let count = 0;
  for (let glyph = 0; glyph < clusters.length; glyph += 1) {
    if (clusters[glyph] !== clusters[glyph - 1]) count += 1;
  }
  return count;
}
