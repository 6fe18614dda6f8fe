import type { FeedRow, OpRow } from '../feedRow.ts';
import { feedKeyOf, isNeutralRow, toolGroupOf } from '../askRow.ts';
import { isOpRow } from '../kinds/call.ts';
import type { ToolGroup } from '../kinds/kind.ts';

/** Calls of one group after each other; the last one stands for all. */
export interface ToolRun {
  key: string;
  group: ToolGroup;
  calls: readonly OpRow[];
}

export interface ToolRuns {
  runs: ReadonlyMap<string, ToolRun>;
  folded: ReadonlySet<string>;
}

export function toolRuns(rows: Iterable<FeedRow>): ToolRuns {
  const runs = new Map<string, ToolRun>();
  const folded = new Set<string>();
  let open: { group: ToolGroup; calls: OpRow[]; page: string | undefined } | undefined;

  const close = () => {
    const keys = open?.calls.map(feedKeyOf) ?? [];
    const key = keys.pop();
    if (open && key !== undefined && keys.length > 0) {
      runs.set(key, { key, group: open.group, calls: open.calls });
      for (const earlier of keys) folded.add(earlier);
    }
    open = undefined;
  };

  for (const row of rows) {
    const group = isOpRow(row) && row.tool !== undefined ? toolGroupOf(row) : undefined;
    if (!isOpRow(row) || group === undefined) {
      if (!isNeutralRow(row)) close();
      continue;
    }
    const page = 'page' in row ? row.page?.url : undefined;
    const joins =
      open?.group === group &&
      (open.page === undefined || page === undefined || open.page === page);
    if (!joins) close();
    open ??= { group, calls: [], page };
    open.calls.push(row);
    open.page ??= page;
  }
  close();
  return { runs, folded };
}
