import { feedKeyOf, isNeutralRow } from '../askRow.ts';
import type { FeedRow } from '../feedRow.ts';
import { isOpRow } from '../kinds/call.ts';
import { retriedFileOps } from '../kinds/file/retriedFileOps.ts';

/** The attempts that a later one stands for: calls that were not run, and retried file operations. */
export function foldNotRunCalls(rows: Iterable<FeedRow>): ReadonlySet<string> {
  const all = [...rows];
  return new Set([...repeatedCalls(all), ...retriedFileOps(all).map(feedKeyOf)]);
}

function repeatedCalls(rows: readonly FeedRow[]): Set<string> {
  const folded = new Set<string>();
  let chain: { tool: string; keys: string[] } | undefined;
  const close = () => {
    for (const key of chain?.keys.slice(0, -1) ?? []) folded.add(key);
    chain = undefined;
  };
  for (const row of rows) {
    const { tool, notRun } = callOf(row);
    if (chain && tool === chain.tool) {
      chain.keys.push(feedKeyOf(row));
      // The call that ran stands for the attempts before it.
      if (!notRun) close();
    } else if (!chain || !isNeutralRow(row)) {
      close();
      if (tool !== undefined && notRun) chain = { tool, keys: [feedKeyOf(row)] };
    }
  }
  close();
  return folded;
}

function callOf(row: FeedRow): { tool?: string; notRun?: boolean } {
  if (row.kind === 'flow') return { tool: row.toolName, notRun: Boolean(row.notRun) };
  return isOpRow(row) ? { tool: row.tool, notRun: row.notRun ?? false } : {};
}
