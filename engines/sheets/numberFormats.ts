export type NumFmtClass = 'general' | 'percent' | 'number' | 'date' | 'time' | 'elapsed' | 'unread';

/** What stands in a format as it is: behind a backslash, and between quotes. */
export const withoutLetters = (code: string): string => code.replaceAll(/\\.|"[^"]*(?:"|$)/g, '');

const known = new Map<string, NumFmtClass>();

/** How numbers of a format are to be read; "unread" has parts, colours or currencies, which nobody reads here. */
export function numFmtClass(code: string): NumFmtClass {
  const before = known.get(code);
  if (before) return before;
  const found = classOf(code);
  known.set(code, found);
  return found;
}

function classOf(code: string): NumFmtClass {
  if (code === '' || code === 'General' || code === '@') return 'general';
  if (/;|\[\$|\[Red|E\+/.test(code)) return 'unread';
  if (/\[[hms]+\]/i.test(code)) return 'elapsed';
  const signs = withoutLetters(code);
  if (signs.includes('%')) return 'percent';
  if (/[yd]|mmm/i.test(signs)) return 'date';
  if (/[hms]/i.test(signs)) return 'time';
  return /[0#?]/.test(signs) ? 'number' : 'unread';
}

/** How many digits behind the point it asks for. */
export const decimalsOf = (code: string): number =>
  /\.([0#?]+)/.exec(withoutLetters(code))?.[1]?.length ?? 0;

/** What a format writes before and behind its digits, such as a currency. */
export function lettersAround(code: string): [before: string, behind: string] {
  const around: [string, string] = ['', ''];
  let at: 0 | 1 = 0;
  // What follows an underscore or a star is room, and not written.
  for (const [, digit, ...letters] of code.matchAll(
    /[_*].|([0#?])|\\(.)|"([^"]*)(?:"|$)|([ $€£])/g,
  )) {
    if (digit) at = 1;
    else around[at] += letters.find((one) => one !== undefined) ?? '';
  }
  return around;
}
