interface ListRow {
  id: string;
}

/** One answer of the service to a list that is read page by page. */
export interface CursorPage<Row> {
  rows: Row[];
  /** The cursor of the next page. */
  next?: string | null | undefined;
  hasMore: boolean;
}

/** A list that grows by a page at a time. What reads its members is drawn again when they change. */
export interface CursorList<Row extends ListRow> {
  readonly rows: readonly Row[];
  /** A page is on its way. */
  readonly pending: boolean;
  readonly hasMore: boolean;
  /** Why the last page did not come; the rows stay, and `loadMore` tries again. */
  readonly error: Error | null;
  readonly cursor: string | null;
  loadMore(): Promise<void>;
  /** Begins anew with a first page. */
  reset(page: CursorPage<Row>): void;
  /** Takes a fresh first page and keeps what was loaded below it. */
  refreshHead(page: CursorPage<Row>): void;
  /** Changes the row with this id, or removes it when `change` answers null. */
  patch(id: string, change: (row: Row) => Row | null): void;
  prepend(row: Row): void;
}

export function createCursorList<Row extends ListRow>(
  first: CursorPage<Row>,
  load: (cursor: string) => Promise<CursorPage<Row>>,
): CursorList<Row> {
  let rows = $state.raw(first.rows);
  let cursor = $state(first.next ?? null);
  let hasMore = $state(first.hasMore);
  let pending = $state(false);
  let error = $state.raw<Error | null>(null);
  /** The rows that came after the first page. */
  const loaded = new Set<string>();

  function reset(page: CursorPage<Row>) {
    rows = page.rows;
    cursor = page.next ?? null;
    hasMore = page.hasMore;
    error = null;
    loaded.clear();
  }

  async function loadMore() {
    if (pending || !hasMore || cursor === null) return;
    const asked = cursor;
    pending = true;
    error = null;
    try {
      const page = await load(asked);
      // A list that was begun anew meanwhile has no place for this page.
      if (cursor !== asked) return;
      rows = [...rows, ...rowsMissingIn(rows, page.rows)];
      for (const { id } of page.rows) loaded.add(id);
      cursor = page.next ?? null;
      hasMore = page.hasMore;
    } catch (cause) {
      error = cause instanceof Error ? cause : new Error(String(cause));
    } finally {
      pending = false;
    }
  }

  return {
    get rows() {
      return rows;
    },
    get pending() {
      return pending;
    },
    get hasMore() {
      return hasMore;
    },
    get error() {
      return error;
    },
    get cursor() {
      return cursor;
    },
    loadMore,
    reset,
    refreshHead(page) {
      if (loaded.size === 0) {
        reset(page);
        return;
      }
      const tail = rows.filter((row) => loaded.has(row.id));
      rows = [...page.rows, ...rowsMissingIn(page.rows, tail)];
      error = null;
    },
    patch(id, change) {
      rows = rows.flatMap((row) => (row.id === id ? (change(row) ?? []) : row));
    },
    prepend(row) {
      rows = [row, ...rows.filter(({ id }) => id !== row.id)];
    },
  };
}

/** A list may move between two reads, and a row that comes twice is still one. */
function rowsMissingIn<Row extends ListRow>(held: readonly Row[], added: readonly Row[]): Row[] {
  const ids = new Set(held.map(({ id }) => id));
  return added.filter(({ id }) => !ids.has(id));
}
