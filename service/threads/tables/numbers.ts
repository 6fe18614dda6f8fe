/** What stands before the decimals. */
export type DecimalSign = '.' | ',';

export interface ReadNumber {
  value: number;
  /** How many stand after the sign. */
  decimals: number;
  /** "CHF", "%", "kg", or nothing. */
  unit: string;
}

/** A currency stands before the number or after it, everything else after it. */
const CURRENCY = String.raw`[A-Z]{3}|S?Fr\.|US\$|[€$£¥]`;
const UNIT = String.raw`${CURRENCY}|[%‰°]|\p{L}{1,4}[²³]?\.?`;
/** Between groups of three digits: 1'234 and 1 234 are written everywhere. */
const GROUPS = { '.': String.raw`[ '’,]`, ',': String.raw`[ '’.]` };

const whole = (sign: DecimalSign) =>
  String.raw`[1-9]\d{0,2}(?:(?<gap>${GROUPS[sign]})\d{3})(?:\k<gap>\d{3})*|0|[1-9]\d*`;
/** "(5.00)" and "5.00-" are below zero, and "5.–" has no cents. */
const form = (sign: DecimalSign) =>
  new RegExp(
    String.raw`^(?<open>\()?(?<minus>[-−–+])? ?(?:(?:${CURRENCY}) ?)?(?<sign>[-−–+])?(?<whole>${whole(sign)})?(?:[${sign}](?:(?<cents>\d+)|[-–—]{1,2}))?(?<after>-)?(?: ?(?:${UNIT}))?(?<close>\))?$`,
    'u',
  );
const FORMS = { '.': form('.'), ',': form(',') };

/** Longer ones are the numbers of accounts and parcels, and no amounts. */
const MOST_DIGITS = 15;

/** A number as people write it, or undefined; "007" is none. */
export function readNumber(text: string, sign: DecimalSign): ReadNumber | undefined {
  if (!/\d/.test(text) || text.length > 40) return undefined;
  const found = FORMS[sign].exec(text.replace(/[\u00a0\u2009\u202f]/g, ' ').trim())?.groups;
  if (!found) return undefined;
  const { whole = '', cents = '', open, close, minus, sign: inner, after } = found;
  const digits = whole.replace(/\D/g, '');
  if (digits + cents === '' || digits.length + cents.length > MOST_DIGITS) return undefined;
  if (Boolean(open) !== Boolean(close)) return undefined;
  const below = open ?? after ?? (minus === '+' || inner === '+' ? undefined : (minus ?? inner));
  const value = Number(`${digits || '0'}.${cents || '0'}`);
  const unit = text.replace(/[\s\d'’.,()+−–—-]/g, '');
  return { value: below === undefined ? value : -value, decimals: cents.length, unit };
}

/** Adds up without the small errors of binary fractions. */
export interface Tally {
  count: number;
  sum: number;
  /** What was lost in the sum so far. */
  lost: number;
  least: number;
  most: number;
  decimals: number;
}

export function newTally(): Tally {
  return {
    count: 0,
    sum: 0,
    lost: 0,
    least: Number.POSITIVE_INFINITY,
    most: Number.NEGATIVE_INFINITY,
    decimals: 0,
  };
}

export function count(tally: Tally, { value, decimals }: Omit<ReadNumber, 'unit'>): void {
  const sum = tally.sum + value;
  tally.lost +=
    Math.abs(tally.sum) >= Math.abs(value) ? tally.sum - sum + value : value - sum + tally.sum;
  tally.sum = sum;
  tally.count += 1;
  tally.least = Math.min(tally.least, value);
  tally.most = Math.max(tally.most, value);
  tally.decimals = Math.max(tally.decimals, decimals);
}

/** As exact as the numbers were written. */
export function sumOf({ sum, lost, decimals }: Tally): number {
  return Number((sum + lost).toFixed(Math.min(decimals, 20)));
}
