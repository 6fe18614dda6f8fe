import type { Column, Numbers } from './columns.ts';
import { readDate } from './dates.ts';
import { inPieces } from './inPieces.ts';
import { count, newTally, readNumber, sumOf, type Tally } from './numbers.ts';
import { dataOf, type Table } from './readTable.ts';

/** What the bars of a chart are: a stretch of time, or what stands in a column. */
export type Grouping = 'day' | 'month' | 'year' | 'column';

export interface Series {
  /** The column that is added up; without one, rows are counted. */
  values: Column | undefined;
  by: Column;
  grouping: Grouping;
  /** In the order in which they are drawn; a stretch of time is named as in "2026-04". */
  bars: readonly { name: string; value: number }[];
  decimals: number;
  /** How many groups too small for a bar of their own there are, and what they come to. */
  others: { count: number; value: number } | undefined;
  /** So many rows have no bar, since they lack the number or the group. */
  missing: number;
}

/** Which columns somebody wants to see, by their titles. */
export interface Wanted {
  values?: string | undefined;
  by?: string | undefined;
}

const MOST_BARS = 12;
/** With more groups, nothing could be seen in a chart. */
const MOST_GROUPS = 1_000;

/** Adds up one column by another; undefined when the table has nothing to draw. */
export async function seriesOf(
  { columns, ...table }: Table,
  wanted: Wanted,
  stopped: AbortSignal,
): Promise<Series | undefined> {
  const values = wanted.values === undefined ? amountsIn(columns) : named(columns, wanted.values);
  const numbers = values?.holds.kind === 'numbers' ? values.holds : undefined;
  if (wanted.values !== undefined && !numbers) return undefined;
  const by = wanted.by === undefined ? groupsIn(columns, values) : named(columns, wanted.by);
  if (!by || by === values) return undefined;
  const grouping = groupingOf(by);
  const groups = new Map<string, Tally>();
  let missing = 0;
  await inPieces(dataOf({ ...table }), stopped, ({ cells, isTotal }) => {
    if (isTotal) return;
    const name = groupOf(cells[by.place] ?? '', by, grouping);
    const number = valueIn(cells, values, numbers);
    const group = groups.get(name) ?? newTally();
    if (name === '' || !number || (groups.size >= MOST_GROUPS && group.count === 0)) missing += 1;
    else {
      count(group, number);
      groups.set(name, group);
    }
  });
  if (groups.size === 0) return undefined;
  const all = [...groups].map(([name, tally]) => ({ name, value: sumOf(tally) }));
  const decimals = Math.max(...[...groups.values()].map((tally) => tally.decimals));
  const about = { values, by, grouping, decimals, missing };
  if (grouping !== 'column')
    return { ...about, bars: withoutHoles(all, grouping), others: undefined };
  const bars = all.toSorted((one, other) => other.value - one.value);
  if (bars.length <= MOST_BARS) return { ...about, bars, others: undefined };
  const small = bars.slice(MOST_BARS - 1);
  const rest = small.reduce((sum, { value }) => sum + value, 0);
  const others = { count: small.length, value: Number(rest.toFixed(decimals)) };
  return { ...about, bars: bars.slice(0, MOST_BARS - 1), others };
}

function named(columns: readonly Column[], title: string): Column | undefined {
  const wanted = title.trim().toLowerCase();
  return columns.find((column) => column.title.toLowerCase() === wanted);
}

/** Money first, which has a unit or cents; else the last column that can be added up. */
function amountsIn(columns: readonly Column[]): Column | undefined {
  const adding = columns.filter(({ holds }) => holds.kind === 'numbers' && holds.adds);
  const isMoney = ({ holds }: Column) =>
    holds.kind === 'numbers' && (holds.unit !== '' || holds.tally.decimals === 2);
  return adding.find(isMoney) ?? adding.at(-1);
}

/** Time first, then the column with the fewest different words. */
function groupsIn(columns: readonly Column[], values: Column | undefined): Column | undefined {
  const dates = columns.find(
    ({ holds }) => holds.kind === 'dates' && holds.first.slice(0, 10) !== holds.last.slice(0, 10),
  );
  const words = columns
    .flatMap((column) =>
      column.holds.kind === 'text' && column.holds.different > 1
        ? { column, different: column.holds.different }
        : [],
    )
    .toSorted((one, other) => one.different - other.different);
  const years = columns.find(({ holds }) => holds.kind === 'numbers' && !holds.adds);
  return dates ?? words[0]?.column ?? (values && years);
}

const DAY_MS = 24 * 60 * 60_000;

function groupingOf({ holds }: Column): Grouping {
  if (holds.kind !== 'dates') return 'column';
  const days =
    (Date.parse(holds.last.slice(0, 10)) - Date.parse(holds.first.slice(0, 10))) / DAY_MS;
  if (days < 31) return 'day';
  return days < 2 * 366 ? 'month' : 'year';
}

const LENGTHS = { day: 10, month: 7, year: 4 };

function groupOf(cell: string, { holds }: Column, grouping: Grouping): string {
  if (grouping === 'column' || holds.kind !== 'dates') return cell;
  return (readDate(cell, holds.order) ?? '').slice(0, LENGTHS[grouping]);
}

function valueIn(
  cells: readonly string[],
  values: Column | undefined,
  numbers: Numbers | undefined,
) {
  if (!values || !numbers) return { value: 1, decimals: 0 };
  return readNumber(cells[values.place] ?? '', numbers.sign);
}

/** A month in which nothing happened has its place too. */
function withoutHoles(bars: Series['bars'], grouping: keyof typeof LENGTHS): Series['bars'] {
  const known = new Map(bars.map(({ name, value }) => [name, value]));
  const names = [...known.keys()].toSorted();
  const last = names.at(-1) ?? '';
  const all: { name: string; value: number }[] = [];
  for (let name = names[0] ?? ''; name <= last; name = after(name, grouping)) {
    all.push({ name, value: known.get(name) ?? 0 });
    if (all.length > MOST_STRETCHES)
      return names.map((each) => ({ name: each, value: known.get(each) ?? 0 }));
  }
  return all;
}

const MOST_STRETCHES = 60;

function after(name: string, grouping: keyof typeof LENGTHS): string {
  const at = new Date(`${name}${'-01-01'.slice(name.length - 4)}T00:00:00Z`);
  if (grouping === 'day') at.setUTCDate(at.getUTCDate() + 1);
  else if (grouping === 'month') at.setUTCMonth(at.getUTCMonth() + 1);
  else at.setUTCFullYear(at.getUTCFullYear() + 1);
  return at.toISOString().slice(0, LENGTHS[grouping]);
}
