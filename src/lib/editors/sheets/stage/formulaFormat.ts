import { kindOf } from '@dovrane/engines/sheets/numberFormats.ts';

/** What these give is of the kind that they are given. */
const KEEPING = /^(?:SUM|MIN|MAX|AVERAGE|MEDIAN|ABS|ROUND)$/;

/** These give days, whatever they are given; the column of each is beyond those of a sheet. */
const DAYS = /\b(?:TODAY|(NOW)|DATE|EDATE|EOMONTH|WORKDAY(?:\.INTL)?)\s*\((?:[^()]|\([^()]*\))*\)/g;
const DAY = { ZZY1: 'dd/mm/yyyy', ZZZ1: 'dd/mm/yyyy h:mm' };

/**
 * The number format of what a formula gives, where the cells that it names say so: amounts add up to an amount, and from
 * one time to another it is a duration.
 */
export function formulaFormat(
  formula: string,
  formatOf: (ref: string) => string,
): string | undefined {
  const text = formula
    .slice(1)
    .replaceAll('$', '')
    .toUpperCase()
    .replaceAll(DAYS, (_, isNow) => (isNow ? 'ZZZ1' : 'ZZY1'));
  const formatAt = (ref: string) => (ref === 'ZZY1' || ref === 'ZZZ1' ? DAY[ref] : formatOf(ref));
  // Shares, comparisons, texts and other sheets are of no kind that can be told from here.
  if (/[^\w\s.,:;()+*-]/.test(text)) return undefined;
  if ([...text.matchAll(/([A-Z][\w.]*)\s*\(/g)].some(([, name = '']) => !KEEPING.test(name))) {
    return undefined;
  }
  const formats = [...text.matchAll(/\b([A-Z]{1,3}\d+)(?::([A-Z]{1,3}\d+))?\b/g)]
    .map(([, first = '', last = first]) => [first, last].map(formatAt).find(isTelling))
    .filter((format) => format !== undefined);
  const [kind, ...others] = new Set(formats.map(kindOf));
  const amounts = formats.filter((format) => kindOf(format) === 'number');
  // Whatever an amount is multiplied by, it is still one.
  if (text.includes('*')) return amounts.length === 1 ? amounts[0] : undefined;
  if (formats.length > 0 && formats.every(isTime)) return '[h]:mm';
  // Between two days lies a number.
  if (others.length > 0 || kind === 'unread' || (kind === 'date' && formats.length > 1))
    return undefined;
  return formats.toSorted((one, other) => other.length - one.length)[0];
}

const isTelling = (format: string) => kindOf(format) !== 'general';
const isTime = (format: string) => ['time', 'elapsed'].includes(kindOf(format));
