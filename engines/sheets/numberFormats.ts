export type NumFmtClass = 'general' | 'percent' | 'number' | 'date' | 'time' | 'elapsed' | 'unread';

/** What stands in a format as it is: behind a backslash, and between quotes. */
export const withoutLetters = (code: string): string => code.replaceAll(/\\.|"[^"]*(?:"|$)/g, '');

const known = new Map<string, NumFmtClass>();

/** How numbers of a format are to be read; "unread" has parts, colours or currencies: `sectionFor` takes them apart. */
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

/** The part of a format that is meant for a number. */
export interface Section {
  /** Without colours and conditions, and with currencies as letters. */
  format: string;
  kind: NumFmtClass;
  /** It says by itself that the number is below zero. */
  hasSign: boolean;
}

const PARTS = /(?:"[^"]*(?:"|$)|\\.|\[[^\]]*\]|[^;])+|(?<=;)(?=;|$)/g;
const COLOUR = /\[(?:black|blue|cyan|green|magenta|red|white|yellow|color ?\d+|dbnum\d+)\]/gi;
const CONDITION = /\[(<>|<=|>=|[<>=])\s*(-?[\d.]+)\]/;
const CURRENCY = /\[\$([^\]-]*)(?:-[^\]]*)?\]/g;

const read = new Map<string, readonly (Section & { holds?: (number: number) => boolean })[]>();

/** Office programs write formats in parts: for numbers above zero, for those below it, and for zero itself. */
export function sectionFor(code: string, number = 1): Section {
  let parts = read.get(code);
  if (!parts) read.set(code, (parts = partsOf(code)));
  const conditional = parts.some(({ holds }) => holds);
  const wanted = conditional
    ? parts.findIndex(({ holds }) => !holds || holds(number))
    : number < 0
      ? 1
      : Number(number === 0) * 2;
  return parts[wanted] ?? parts[0] ?? { format: code, kind: numFmtClass(code), hasSign: false };
}

function partsOf(code: string) {
  // The fourth is for texts.
  return (code.match(PARTS) ?? ['']).slice(0, 3).map((part, at, all) => {
    const condition = CONDITION.exec(part);
    const format = part
      .replaceAll(COLOUR, '')
      .replace(CONDITION, '')
      .replaceAll(CURRENCY, (_, sign: string) => sign && `"${sign}"`);
    // Nothing at all, or a sign such as "-" for zero.
    const isPlain = all.length > 1 && !/[a-z0#?@]/i.test(withoutLetters(format));
    return {
      format,
      kind: isPlain ? ('number' as const) : numFmtClass(format),
      hasSign: at === 1 && !condition,
      ...(condition && { holds: comparison(condition[1] ?? '', Number(condition[2])) }),
    };
  });
}

function comparison(sign: string, limit: number) {
  return (number: number) =>
    (sign.includes('<') && number < limit) ||
    (sign.includes('>') && number > limit) ||
    (sign.includes('=') && number === limit);
}

/** How numbers of a format are to be read, whatever programs have written around it. */
export const kindOf = (code: string, number?: number): NumFmtClass => sectionFor(code, number).kind;

/** What a format asks of the digits of a number. */
export interface Digits {
  /** Behind the point, at least and at most. */
  decimals: readonly [least: number, most: number];
  /** Before it, at least. */
  whole: number;
  isGrouped: boolean;
  /** By how much the number is divided: "#,##0," tells thousands. */
  per: number;
}

export function digitsOf(format: string): Digits {
  const signs = withoutLetters(format).replaceAll(/[_*]./g, '');
  const [, whole = '', part = ''] =
    /([0#?][0#?,]*|)(?:\.([0#?]*))?/.exec(signs.slice(Math.max(0, signs.search(/[0#?.]/)))) ?? [];
  const count = (text: string, sign: RegExp) => text.match(sign)?.length ?? 0;
  const thousands = /[0#?.](,+)(?![0#?,])/.exec(signs)?.[1]?.length ?? 0;
  return {
    decimals: [count(part, /0/g), part.length],
    whole: count(whole, /0/g),
    isGrouped: /[0#?],+[0#?]/.test(whole),
    per: 1000 ** thousands,
  };
}

/** What a format writes before and behind its digits, such as a currency. */
export function lettersAround(code: string): [before: string, behind: string] {
  const around: [string, string] = ['', ''];
  let at: 0 | 1 = 0;
  // What follows an underscore or a star is room, and not written.
  for (const [, digit, ...letters] of code.matchAll(
    /[_*].|(General|[0#?])|\\(.)|"([^"]*)(?:"|$)|([-+ $()/:'!&~<>=]|[\u0080-\uffff])/g,
  )) {
    if (digit) at = 1;
    else around[at] += letters.find((one) => one !== undefined) ?? '';
  }
  return around;
}
