import { readDate, type DateOrder } from './dates.ts';
import { count, newTally, readNumber, type DecimalSign, type Tally } from './numbers.ts';

/** What the cells of a column hold. */
export interface Column {
  /** Empty when the table names none. */
  title: string;
  /** Counted from 0. */
  place: number;
  filled: number;
  gaps: number;
  holds: Numbers | Dates | { kind: 'text'; different: number } | { kind: 'nothing' };
}

export interface Numbers {
  kind: 'numbers';
  sign: DecimalSign;
  tally: Tally;
  /** That of all; empty without one. */
  unit: string;
  /** To add them up makes sense: they are neither years nor numbers of something, and of one unit. */
  adds: boolean;
  /** As they are written, the sign could also stand before decimals, or between thousands. */
  unsure: boolean;
}

export interface Dates {
  kind: 'dates';
  order: DateOrder;
  first: string;
  last: string;
  /** The day could also be the month. */
  unsure: boolean;
}

/** Whatever people and programs write where they know nothing. */
const NOTHING = /^(?:|[-–—?]|n\/?a|#n\/a|null|nan)$/i;

export function isGap(cell: string): boolean {
  return NOTHING.test(cell);
}

/** So many different texts are counted; with more, a column is no list of categories. */
const MOST_DIFFERENT = 1_000;
/** So large a part of a column has to be numbers, or dates, for it to count as such. */
const MOSTLY = 0.8;

/** Reads a column cell by cell, in every way that its cells could be meant. */
export function openColumn(title: string, place: number) {
  const numbers = { '.': newTally(), ',': newTally() };
  const dates = { day: newSpan(), month: newSpan() };
  const units = new Set<string>();
  const texts = new Set<string>();
  let filled = 0;
  let gaps = 0;
  /** Each number is the one after the last: 1, 2, 3. */
  let runs = true;
  let before: number | undefined;
  /** Some number, or date, means something else in the other way of writing. */
  const differs = { numbers: false, dates: false };

  const readAsNumber = (cell: string): boolean => {
    const point = readNumber(cell, '.');
    // Without a sign, both ways of writing are the same.
    const comma = /[.,]/.test(cell) ? readNumber(cell, ',') : point;
    if (point) count(numbers['.'], point);
    if (comma) count(numbers[','], comma);
    if (point && comma && point.value !== comma.value) differs.numbers = true;
    const read = point ?? comma;
    if (!read) return false;
    if (read.unit) units.add(read.unit);
    runs &&= before === undefined || read.value === before + 1;
    before = read.value;
    return true;
  };

  const readAsDate = (cell: string): void => {
    const day = readDate(cell, 'day');
    const month = /^\d\d?[-/]/.test(cell) ? readDate(cell, 'month') : day;
    if (day) stretch(dates.day, day);
    if (month) stretch(dates.month, month);
    if (day && month && day !== month) differs.dates = true;
  };

  return {
    read(cell: string): void {
      if (isGap(cell)) {
        gaps += 1;
        return;
      }
      filled += 1;
      if (texts.size <= MOST_DIFFERENT) texts.add(cell);
      if (!readAsNumber(cell)) readAsDate(cell);
    },
    /** `usual` is the sign that other columns leave no doubt about. */
    close(usual: DecimalSign | undefined): Column {
      const about = { title, place, filled, gaps };
      if (filled === 0) return { ...about, holds: { kind: 'nothing' } };
      const sign = signOf(numbers, usual, texts);
      const tally = numbers[sign];
      if (tally.count >= filled * MOSTLY) {
        const unsure = differs.numbers && isEven(numbers) && usual === undefined;
        const [unit = ''] = units;
        const adds =
          units.size < 2 &&
          unit !== '%' &&
          !isNamed(title) &&
          !isYears(tally) &&
          !(runs && filled > 2);
        const holds: Numbers = { kind: 'numbers', sign, tally, unit, adds, unsure };
        return { ...about, holds: { ...holds, unit: units.size < 2 ? unit : '' } };
      }
      const order = dates.month.count > dates.day.count ? 'month' : 'day';
      const span = dates[order];
      if (span.count >= filled * MOSTLY) {
        const unsure = differs.dates && dates.day.count === dates.month.count;
        return { ...about, holds: { kind: 'dates', order, ...span, unsure } };
      }
      return { ...about, holds: { kind: 'text', different: texts.size } };
    },
    /** The sign before the decimals, where the cells leave no doubt about it. */
    sureSign(): DecimalSign | undefined {
      if (isEven(numbers)) return undefined;
      return numbers['.'].count > numbers[','].count ? '.' : ',';
    },
  };
}
export type OpenColumn = ReturnType<typeof openColumn>;

function isEven(numbers: Readonly<Record<DecimalSign, Tally>>): boolean {
  return numbers['.'].count === numbers[','].count;
}

/** In doubt three digits after a sign are a group: few people write thousandths. */
function signOf(
  numbers: Readonly<Record<DecimalSign, Tally>>,
  usual: DecimalSign | undefined,
  texts: ReadonlySet<string>,
): DecimalSign {
  if (!isEven(numbers)) return numbers['.'].count > numbers[','].count ? '.' : ',';
  if (usual) return usual;
  return [...texts].some((text) => text.includes('.')) ? ',' : '.';
}

/** "Customer no.", "PLZ" and "Année" name things; nobody adds them up. */
const NAMES =
  /(?<!\p{L})(?:ids?|nr|no|n[°º]|num|code|plz|npa|cap|zip|cp|t[eé]l|year|ann[eé]e|anno|año|ano)(?!\p{L})|n[uú]mero|numéro|numm?er|telefon|phone|jahr(?!\p{L})/iu;

function isNamed(title: string): boolean {
  return NAMES.test(title);
}

function isYears({ least, most, decimals }: Tally): boolean {
  return decimals === 0 && least >= 1900 && most <= 2100;
}

interface Span {
  count: number;
  first: string;
  last: string;
}

function newSpan(): Span {
  return { count: 0, first: '', last: '' };
}

function stretch(span: Span, date: string): void {
  if (span.count === 0 || date < span.first) span.first = date;
  if (date > span.last) span.last = date;
  span.count += 1;
}
