import { dateOfSerial } from '@dovrane/engines/sheets/dateTexts.ts';

/** A number, and the format in which it was written; none for digits alone. */
export interface TypedNumber {
  number: number;
  numFmt?: string;
}

export interface TypedOptions {
  locale: string;
  date1904: boolean;
}

/** A day, a time, or both, as the days that files count: "31.1.2027", "8:30", "2027-01-31 8:30". */
export function momentOf(text: string, options: TypedOptions): TypedNumber | undefined {
  const time = timeOf(text);
  if (time) return time;
  const day = dayOf(text, options);
  if (day !== undefined) return { number: day, numFmt: 'dd/mm/yyyy' };
  const [, first = '', second = ''] = /^(\S+),?\s+(\S.*)$/.exec(text) ?? [];
  const [date, hours] = [dayOf(first, options), timeOf(second)];
  if (date === undefined || !hours || hours.number >= 1) return undefined;
  return { number: date + hours.number, numFmt: 'dd/mm/yyyy h:mm' };
}

const TIME = /^(\d{1,4})(?::|\s?h\s?)([0-5]\d)(?::([0-5]\d))?(?:\s?([ap])\.?m\.?)?$/i;

function timeOf(text: string): TypedNumber | undefined {
  const [whole, hours = '', minutes = '', seconds, half] = TIME.exec(text) ?? [];
  if (whole === undefined || (half && (Number(hours) < 1 || Number(hours) > 12))) return undefined;
  const hour = half ? (Number(hours) % 12) + (half.toLowerCase() === 'p' ? 12 : 0) : Number(hours);
  const number = (hour * 3600 + Number(minutes) * 60 + Number(seconds ?? 0)) / 86_400;
  // More than a day is a duration.
  const shape = (number >= 1 ? '[h]:mm' : 'h:mm') + (seconds === undefined ? '' : ':ss');
  return { number, numFmt: half ? `${shape} AM/PM` : shape };
}

/** With the day first, as all pages write it, or as "2027-01-31". */
function dayOf(text: string, { date1904 }: TypedOptions): number | undefined {
  const iso = /^(\d{4})-(\d{1,2})-(\d{1,2})$/.exec(text);
  const [, first, , second, third] =
    /^(\d{1,2})([./-])\s?(\d{1,2})\2\s?(\d{4}|\d{2})$/.exec(text) ?? [];
  const [year = 0, month = 0, day = 0] = (iso?.slice(1) ?? [third, second, first]).map(Number);
  // Of two digits, those of the years to come are few.
  const full = third?.length === 2 ? year + (year < 30 ? 2000 : 1900) : year;
  const at = new Date(Date.UTC(full, month - 1, day));
  const isReal = full >= 1900 && at.getUTCDate() === day && at.getUTCMonth() === month - 1;
  const zero = dateOfSerial(1000, date1904).getTime();
  return isReal ? 1000 + (at.getTime() - zero) / 86_400_000 : undefined;
}
