/** Scripts that are set by rules of their own, by the first letter of each range; '' follows what stands before. */
const SCRIPTS: readonly (readonly [first: number, script: string])[] = [
  [0, ''],
  [0x41, 'latin'],
  [0x5b, ''],
  [0x61, 'latin'],
  [0x7b, ''],
  [0xc0, 'latin'],
  [0x2b0, ''],
  [0x370, 'greek'],
  [0x400, 'cyrillic'],
  [0x530, 'armenian'],
  [0x590, 'hebrew'],
  [0x600, 'arabic'],
  [0x700, 'other'],
  [0x750, 'arabic'],
  [0x780, 'other'],
  [0x860, 'arabic'],
  [0x900, 'other'],
  [0x1100, 'hangul'],
  [0x1200, 'other'],
  [0x1e00, 'latin'],
  [0x1f00, 'greek'],
  [0x2000, ''],
  [0x2e80, 'han'],
  [0x3000, ''],
  [0x3041, 'kana'],
  [0x3130, 'hangul'],
  [0x3190, 'han'],
  [0xac00, 'hangul'],
  [0xd7b0, ''],
  [0xfb1d, 'hebrew'],
  [0xfb50, 'arabic'],
  [0xfe00, ''],
  [0xfe70, 'arabic'],
  [0xfeff, ''],
  [0x20000, 'han'],
];

export function scriptOf(character: number): string {
  let [low, high] = [0, SCRIPTS.length - 1];
  while (low < high) {
    const middle = (low + high + 1) >> 1;
    if ((SCRIPTS[middle]?.[0] ?? 0) <= character) low = middle;
    else high = middle - 1;
  }
  return SCRIPTS[low]?.[1] ?? '';
}

/** Whether letters join with those beside them, and so look different there. */
export const joins = (character: number) =>
  character >= 0x600 && character < 0x10000 && scriptOf(character) === 'arabic';

const RIGHT_TO_LEFT =
  /[\u0590-\u08ff\u200f\u202b\u202e\u2067\ufb1d-\ufdff\ufe70-\ufeff\u{10800}-\u{10fff}\u{1e800}-\u{1efff}]/u;
export const hasRightToLeft = (text: string) => RIGHT_TO_LEFT.test(text);

const MARK = /^(?:\p{M}|\p{Emoji_Modifier}|\p{Join_Control}|[\u{e0020}-\u{e007f}])$/u;
const JOINER = 0x200d;

/** It belongs to the character before it: no caret stands between them, and both take one font. */
export function followsOn(character: number, before: number): boolean {
  if (character < 0x300) return false;
  return before === JOINER || MARK.test(String.fromCodePoint(character));
}

export const isFlagLetter = (character: number) => character >= 0x1f1e6 && character <= 0x1f1ff;

const EMOJI = /^\p{Emoji_Presentation}$/u;
const AS_EMOJI = 0xfe0f;

/** Whether a character is meant as a coloured picture. */
export function isEmoji(character: number, next: number): boolean {
  if (character < 0x203c) return next === AS_EMOJI && character >= 0x23;
  return next === AS_EMOJI || EMOJI.test(String.fromCodePoint(character));
}

/** Blocks of mathematical letters: where each begins, how many there are of a kind, and which kinds are bold or italic. */
const MATHEMATICAL = [
  {
    first: 0x1d400,
    count: 52,
    looks: ['b', 'i', 'bi', 'i', 'bi', '', '', 'b', '', 'b', 'i', 'bi'],
  },
  { first: 0x1d6a4, count: 4, looks: ['i'] },
  { first: 0x1d6a8, count: 58, looks: ['b', 'i', 'bi', 'b', 'bi'] },
  { first: 0x1d7ca, count: 4, looks: ['b'] },
  { first: 0x1d7ce, count: 10, looks: ['b', '', '', 'b'] },
] as const;
const PLANCK = 0x210e;

/** Formulas are written in letters that hardly any font has: the ones that they stand for, bold or italic. */
export function mathematicalLook(
  character: number,
): { bold: boolean; italic: boolean } | undefined {
  if (character === PLANCK) return { bold: false, italic: true };
  if (character < 0x1d400 || character > 0x1d7ff) return undefined;
  const block = MATHEMATICAL.findLast(({ first }) => first <= character);
  const look = block?.looks[Math.floor((character - block.first) / block.count)] ?? '';
  return { bold: look.includes('b'), italic: look.includes('i') };
}
