const DAY = 86_400_000;
/** Day 0 of workbooks. */
const BEGINNING = Date.UTC(1899, 11, 30);

type Part = (date: Date) => string;
const named =
  (form: Intl.DateTimeFormatOptions): Part =>
  (date) =>
    date.toLocaleDateString('en', { ...form, timeZone: 'UTC' });

const PARTS: Readonly<Record<string, Part>> = {
  yyyy: (date) => String(date.getUTCFullYear()),
  yy: named({ year: '2-digit' }),
  mmmm: named({ month: 'long' }),
  mmm: named({ month: 'short' }),
  mm: named({ month: '2-digit' }),
  m: named({ month: 'numeric' }),
  dddd: named({ weekday: 'long' }),
  ddd: named({ weekday: 'short' }),
  dd: named({ day: '2-digit' }),
  d: named({ day: 'numeric' }),
};

/** What stands below an axis. Days are kept as numbers with the form in which they are shown. */
export function categoryText(value: string, format: string): string {
  const form = format.replaceAll(/\[[^\]]*\]|"[^"]*"|\\|;.*/g, '').toLowerCase();
  const date = new Date(BEGINNING + Number(value) * DAY);
  const isDay = /y|d|mmm/.test(form) && !form.startsWith('general');
  if (value === '' || !isDay || Number.isNaN(date.getTime())) return value;
  return form.replaceAll(/y+|m+|d+/g, (letters) => PARTS[letters]?.(date) ?? letters);
}
