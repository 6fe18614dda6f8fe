import type { DecodedText } from '#lib/core/files/decodeText.ts';
import { isGap, openColumn, type Column, type OpenColumn } from './columns.ts';
import { readDate } from './dates.ts';
import { inPieces } from './inPieces.ts';
import { readNumber } from './numbers.ts';
import { rowsOf, separatorOf, type Separator } from './rows.ts';

/** A table in a text file, with what its columns hold; the cells stay in the text. */
export interface Table extends DecodedText {
  separator: Separator;
  /** Where the first row begins. */
  from: number;
  /** The line with the titles, counted from 1 as spreadsheets do; 0 when there is none. */
  titles: number;
  /** The line after which the data begins. */
  head: number;
  columns: readonly Column[];
  /** Without the empty ones and those with totals. */
  rows: number;
  /** How many rows hold totals: nothing counts them. */
  totals: number;
  /** The lines of rows that stand further up already. */
  doubles: readonly number[];
}

export interface Row {
  /** Counted from 1. */
  line: number;
  cells: readonly string[];
  isTotal: boolean;
}

/** Undefined when there is nothing in it. */
export async function readTable(
  decoded: DecodedText,
  stopped: AbortSignal,
): Promise<Table | undefined> {
  const place = separatorOf(decoded.text);
  const { titles, head, names } = headOf(decoded.text, place);
  const table = { ...decoded, ...place, titles, head };
  const columns: OpenColumn[] = names.map((name, index) => openColumn(name, index));
  const seen = new Set<string>();
  const doubles: number[] = [];
  let rows = 0;
  let totals = 0;
  await inPieces(dataOf(table), stopped, ({ line, cells, isTotal }) => {
    if (isTotal) {
      totals += 1;
      return;
    }
    while (columns.length < Math.min(cells.length, MOST_COLUMNS)) {
      const column = openColumn('', columns.length);
      for (let missed = 0; missed < rows; missed += 1) column.read('');
      columns.push(column);
    }
    rows += 1;
    for (const [index, column] of columns.entries()) column.read(cells[index] ?? '');
    const key = cells.join('\0');
    if (seen.has(key)) doubles.push(line);
    else seen.add(key);
  });
  if (rows === 0) return undefined;
  const signs = new Set(columns.flatMap((column) => column.sureSign() ?? []));
  const [usual] = signs.size === 1 ? signs : [];
  return { ...table, columns: columns.map((one) => one.close(usual)), rows, totals, doubles };
}

/** A row with more cells than this is no row of a table. */
const MOST_COLUMNS = 500;

/** The rows below the titles, without empty ones. */
export function* dataOf({
  text,
  separator,
  from,
  head,
}: Pick<Table, 'text' | 'separator' | 'from' | 'head'>): Generator<Row> {
  let line = 0;
  for (const raw of rowsOf(text, separator, from)) {
    line += 1;
    if (line <= head) continue;
    const cells = raw.map((cell) => cell.trim());
    const first = cells.find((cell) => cell !== '');
    if (first !== undefined) yield { line, cells, isTotal: TOTAL.test(first) };
  }
}

/** The whole cell: a filling station may have such a name with more beside it. */
const TOTAL =
  /^(?:(?:grand|sub|sous|sub|zwischen)[- ]?)?(?:totals?|totale[sn]?|totaux|summen?|gesamt(?:summe)?|somme|suma|soma)(?: g[eé]n[eé]rale?)? ?:?$/i;

/** Titles stand within the first lines. */
const LOOKED_AT = 30;

function headOf(text: string, { separator, from }: { separator: Separator; from: number }) {
  const first: string[][] = [];
  for (const cells of rowsOf(text, separator, from)) {
    first.push(cells.map((cell) => cell.trim()));
    if (first.length === LOOKED_AT) break;
  }
  const widths = first.map((cells) => cells.filter((cell) => cell !== '').length);
  const widest = Math.max(...widths);
  // Exports begin with a line or two about themselves.
  const begin = widths.findIndex((width) => width > 0 && width >= Math.min(2, widest));
  const cells = first[begin] ?? [];
  const isHead = first.length > begin + 1 && areTitles(cells, first[begin + 1] ?? []);
  const line = begin + 1;
  return isHead
    ? { titles: line, head: line, names: cells }
    : { titles: 0, head: Math.max(begin, 0), names: cells.map(() => '') };
}

/** Titles are words above something else, or all different; years can be titles of other numbers. */
function areTitles(cells: readonly string[], below: readonly string[]): boolean {
  const filled = cells.filter((cell) => cell !== '');
  if (new Set(filled).size < filled.length && !below.some(isValue)) return false;
  return cells.every((cell, index) => {
    const isYear = /^(?:19|20)\d\d$/.test(cell);
    if (isYear) return index > 0 && !/^(?:19|20)\d\d$/.test(below[index] ?? '');
    return cell === '' || (!isGap(cell) && !isValue(cell));
  });
}

function isValue(cell: string): boolean {
  return Boolean(readNumber(cell, '.') ?? readNumber(cell, ',') ?? readDate(cell, 'day'));
}
