import { numFmtClass } from '@dovrane/engines/sheets/numberFormats.ts';

/** What these give is of the kind that they are given. */
const KEEPING = /^(?:SUM|MIN|MAX|AVERAGE|MEDIAN|ABS|ROUND)$/;

/**
 * The number format of what a formula gives, where the cells that it names say so: amounts add up to an amount, and from
 * one time to another it is a duration.
 */
export function formulaFormat(
  formula: string,
  formatAt: (ref: string) => string,
): string | undefined {
  const text = formula.slice(1).replaceAll('$', '').toUpperCase();
  // Shares, comparisons, texts and other sheets are of no kind that can be told from here.
  if (/[^\w\s.,:;()+*-]/.test(text)) return undefined;
  if ([...text.matchAll(/([A-Z][\w.]*)\s*\(/g)].some(([, name = '']) => !KEEPING.test(name))) {
    return undefined;
  }
  const formats = [...text.matchAll(/\b([A-Z]{1,3}\d+)(?::([A-Z]{1,3}\d+))?\b/g)]
    .map(([, first = '', last = first]) => [first, last].map(formatAt).find(isTelling))
    .filter((format) => format !== undefined);
  const [kind, ...others] = new Set(formats.map(numFmtClass));
  const amounts = formats.filter((format) => numFmtClass(format) === 'number');
  // Whatever an amount is multiplied by, it is still one.
  if (text.includes('*')) return amounts.length === 1 ? amounts[0] : undefined;
  if (formats.length > 0 && formats.every(isTime)) return '[h]:mm';
  // Between two days lies a number.
  if (others.length > 0 || kind === 'unread' || (kind === 'date' && formats.length > 1))
    return undefined;
  return formats.toSorted((one, other) => other.length - one.length)[0];
}

const isTelling = (format: string) => numFmtClass(format) !== 'general';
const isTime = (format: string) => ['time', 'elapsed'].includes(numFmtClass(format));
