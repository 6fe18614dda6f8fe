import { followsOn, isFlagLetter } from './characters.ts';
import type { Piece } from './pieces.ts';

/** Where a caret can stand in a piece: after how many units of its text, and how far from its left edge. */
export interface Places {
  at: number[];
  x: number[];
}

const known = new WeakMap<Piece, Places>();

export function placesIn(piece: Piece): Places {
  let places = known.get(piece);
  if (!places) {
    places = piece.shaped.glyphs.length > 0 ? findPlaces(piece) : plainPlaces(piece);
    known.set(piece, places);
  }
  return places;
}

const plainPlaces = ({ text, width, level }: Piece): Places => ({
  at: [0, text.length],
  x: level % 2 === 0 ? [0, width] : [width, 0],
});

/** Letters that are drawn as one sign share its width; marks and the parts of an emoji have no place of their own. */
function findPlaces({ text, shaped, scale, style, level, width }: Piece): Places {
  const { clusters, advances } = shaped;
  const signs: { from: number; width: number }[] = [];
  for (let glyph = 0; glyph < clusters.length; glyph += 1) {
    const from = clusters[glyph] ?? 0;
    const advance = (advances[glyph] ?? 0) * scale;
    const last = signs.at(-1);
    if (last?.from === from) last.width += advance;
    else signs.push({ from, width: advance + style.spacing });
  }
  const rightToLeft = level % 2 === 1;
  if (rightToLeft) signs.reverse();
  const places: Places = { at: [], x: [] };
  let x = 0;
  for (const [order, sign] of signs.entries()) {
    const letters = lettersIn(text, sign.from, signs[order + 1]?.from ?? text.length);
    for (const [part, at] of letters.entries()) {
      const passed = x + (sign.width * part) / letters.length;
      places.at.push(at);
      places.x.push(rightToLeft ? width - passed : passed);
    }
    x += sign.width;
  }
  places.at.push(text.length);
  places.x.push(rightToLeft ? 0 : width);
  return places;
}

function lettersIn(text: string, from: number, to: number): number[] {
  const letters: number[] = [];
  let before = 0;
  for (let at = from; at < to;) {
    const character = text.codePointAt(at) ?? 0;
    const inFlag = isFlagLetter(character) && isFlagLetter(before);
    if (letters.length === 0 || !(followsOn(character, before) || inFlag)) letters.push(at);
    before = character;
    at += character > 0xffff ? 2 : 1;
  }
  return letters;
}
