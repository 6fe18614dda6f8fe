/** How far a person has read on in a list, as its address carries it. */
export function startOf(value: unknown): number {
  const start = typeof value === 'string' && value.trim() !== '' ? Number(value) : value;
  return typeof start === 'number' && Number.isSafeInteger(start) && start > 0 ? start : 0;
}

/** How many rows a list shows that grows by a link to more rows. */
export function pageEndOf(address: URL, pageSize: number, maximum: number): number {
  return Math.min(maximum, startOf(address.searchParams.get('start')) + pageSize);
}

export interface RowPage<Row> {
  rows: Row[];
  /** The cursor of the next page. */
  next?: string | null | undefined;
}

/**
 * Reads pages of at most `largest` rows until `wanted` are there or the list ends. `last` is the last
 * page as it was answered, with what it says beside its rows.
 */
export async function gatherPages<Row, Page extends RowPage<Row>>(
  load: (limit: number, cursor: string | undefined) => Promise<Page & RowPage<Row>>,
  wanted: number,
  largest: number,
): Promise<{ rows: Row[]; last: Page }> {
  const rows: Row[] = [];
  let cursor: string | undefined;
  for (;;) {
    const last = await load(Math.min(largest, Math.max(1, wanted - rows.length)), cursor);
    rows.push(...last.rows);
    cursor = last.next ?? undefined;
    if (cursor === undefined || rows.length >= wanted) return { rows, last };
  }
}
