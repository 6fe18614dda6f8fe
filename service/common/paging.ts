import * as v from 'valibot';
import { refuse, type Refusal } from './refusal.ts';

/** What a row is sorted by, the most important first; its id comes last and decides. */
export type SortKey = readonly (string | number)[];

export interface Page<Row> {
  ok: true;
  rows: Row[];
  /** The cursor of the next page, undefined on the last one. */
  next: string | undefined;
  /** All rows, on whatever page. */
  total: number;
}

export interface PageQuery {
  limit: number;
  after?: string | undefined;
  /** What would come last comes first. */
  descending?: boolean;
}

/** A place in a list, as a query member; the database counts no further than whole numbers go. */
export const listPosition = v.pipe(v.string(), v.toNumber(), v.safeInteger(), v.minValue(0));

/** The query members of a paged list: `v.object({ ...pageQuery(100, 200), … })`. */
export function pageQuery(usual: number, most: number) {
  return {
    limit: v.optional(
      v.pipe(v.string(), v.toNumber(), v.integer(), v.minValue(1), v.transform(atMost(most))),
      String(usual),
    ),
    after: v.optional(v.string()),
  };
}

/**
 * Cuts one page out of all rows. The cursor is the sort key of the last row, so pages neither skip
 * nor repeat a row when others are added or removed in between. Numbers sort upwards: give
 * `-updatedAt` for the newest first.
 */
export function pageOf<Row>(
  all: readonly Row[],
  { limit, after, descending = false }: PageQuery,
  sortKey: (row: Row) => SortKey,
): Page<Row> | Refusal {
  const from = after === undefined ? [] : readCursor(after);
  if (!from) return refuse(400, 'The cursor cannot be read.', { reason: 'invalid_cursor' });
  const inOrder = (one: SortKey, other: SortKey) => compare(one, other) * (descending ? -1 : 1);
  const sorted = all
    .map((row) => ({ row, key: sortKey(row) }))
    .toSorted((one, other) => inOrder(one.key, other.key))
    .filter(({ key }) => from.length === 0 || inOrder(key, from) > 0);
  const last = sorted.length > limit ? sorted[limit - 1] : undefined;
  return {
    ok: true,
    rows: sorted.slice(0, limit).map(({ row }) => row),
    next: last && writeCursor(last.key),
    total: all.length,
  };
}

const collator = new Intl.Collator('fr', { numeric: true });

function compare(one: SortKey, other: SortKey): number {
  for (const [index, value] of one.entries()) {
    const against = other[index];
    if (against === undefined || value === against) continue;
    if (typeof value === 'number' && typeof against === 'number') return value - against;
    const order = collator.compare(String(value), String(against));
    if (order !== 0) return order;
  }
  return 0;
}

export function writeCursor(key: SortKey): string {
  return Buffer.from(JSON.stringify(key)).toString('base64url');
}

const cursorSchema = v.pipe(
  v.string(),
  v.parseJson(),
  v.array(v.union([v.string(), v.number()])),
  v.minLength(1),
);

/** Undefined for what is none. */
export function readCursor(cursor: string): SortKey | undefined {
  const key = v.safeParse(cursorSchema, Buffer.from(cursor, 'base64url').toString());
  return key.success ? key.output : undefined;
}

function atMost(most: number) {
  return (limit: number) => Math.min(limit, most);
}
