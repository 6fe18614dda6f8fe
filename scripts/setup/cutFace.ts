import subsetFont from 'subset-font';
import type { Family } from '../../engines/fonts/families.ts';

type Letters = Exclude<Family['letters'], 'emoji'> | 'graphic';

/** A font with some of its letters. */
export const cutFace = (font: Buffer, letters: Letters): Promise<Buffer> =>
  subsetFont(font, LETTERS[letters], {
    targetFormat: 'sfnt',
    noHinting: true,
    keepFeatures: [...FEATURES, ...FORMS],
  });

const range = (first: number, last: number) =>
  String.fromCodePoint(...Array.from({ length: last - first + 1 }, (_, at) => first + at));

const WESTERN = [
  range(0x20, 0x7e),
  range(0xa0, 0x52f),
  range(0x1e00, 0x20cf),
  range(0x2100, 0x2265),
  range(0x25a0, 0x25ff),
  range(0xfb00, 0xfb06),
].join('');
const LETTERS: Record<Letters, string> = {
  western: WESTERN,
  // Nothing else lends them arrows and the signs of formulas.
  graphic: WESTERN + range(0x2190, 0x22ff),
  signs: [
    // With marks that no other family has over its letters: the arrows of vectors.
    range(0x41, 0x5a),
    range(0x61, 0x7a),
    range(0x391, 0x3c9),
    range(0x20d0, 0x20f0),
    range(0x2190, 0x23ff),
    range(0x2460, 0x27bf),
    range(0x2900, 0x2bff),
  ].join(''),
  arabic: [
    range(0x20, 0x7e),
    range(0x600, 0x6ff),
    range(0x750, 0x77f),
    range(0x2000, 0x206f),
    range(0xfb50, 0xfdff),
    range(0xfe70, 0xfefc),
  ].join(''),
  hebrew: [range(0x20, 0x7e), range(0x591, 0x5f4), range(0xfb1d, 0xfb4f)].join(''),
  korean: [
    range(0x1100, 0x11ff),
    range(0x3000, 0x303f),
    range(0x3131, 0x318e),
    range(0xac00, 0xd7a3),
    range(0xff00, 0xffef),
  ].join(''),
};
/** Kerning, marks and what letters need to stand together; small capitals and the like are never asked for. */
const FEATURES = ['kern', 'liga', 'clig', 'calt', 'ccmp', 'locl', 'mark', 'mkmk', 'rlig'];
const FORMS = ['init', 'medi', 'fina', 'isol', 'ljmo', 'vjmo', 'tjmo'];
