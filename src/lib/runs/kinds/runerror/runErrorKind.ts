import { runErrorLine, type FailureWording, type RunErrorLine } from '../../runFailure.ts';
import type { FeedRow, RowBase } from '../../feedRow.ts';
import type { Kind } from '../kind.ts';

/** Why a run failed. */
export interface RunErrorRow extends RowBase {
  kind: 'runerror';
  runId: string;
  errors: readonly RunErrorLine[];
}

/** A run has one card for everything that went wrong in it. */
export function runErrorKeyOf(runId: string): string {
  return `runerror:${runId}`;
}

/** No event makes such a row: it is gathered from the other rows whenever the feed is laid out. */
export const runErrorKind: Kind<RunErrorRow> = {
  look: 'card',
  key: ({ runId }) => runErrorKeyOf(runId),
  isRunning: () => false,
  atRunEnd: (row) => row,
  standing: () => 'apart',
  events: {},
};

export interface RunErrorCard {
  runId: string;
  lines: RunErrorLine[];
  timestamp: number;
}

/**
 * Gathers what went wrong in each failed run on one card, and gives the rows that stay beside the
 * cards. `leftOut` are runs that get none, such as one that was started again.
 */
export function runErrorCards(
  rows: readonly FeedRow[],
  leftOut: ReadonlySet<string>,
  wording: FailureWording,
): { rows: FeedRow[]; cards: RunErrorCard[] } {
  const latest = new Map<string, number>();
  const failed = new Set<string>();
  for (const row of rows) {
    const { runId, timestamp } = row;
    if (!runId) continue;
    latest.set(runId, Math.max(timestamp, latest.get(runId) ?? timestamp));
    if (row.kind === 'flow' && row.failedEnd && !leftOut.has(runId)) failed.add(runId);
  }

  const cards = new Map<string, RunErrorCard>();
  const kept = rows.filter((row) => {
    if (row.kind !== 'flow' || row.category !== 'error' || !row.runId || !row.failure) return true;
    const { runId, failure, text } = row;
    if (!failed.has(runId)) return Boolean(row.stepId);
    const card = cards.get(runId) ?? { runId, lines: [], timestamp: latest.get(runId) ?? 0 };
    cards.set(runId, card);
    const line = runErrorLine(failure, text, wording);
    // A tool that fails and the run that ends over it give the same cause.
    if (!card.lines.some((one) => one.text === line.text && one.detail === line.detail)) {
      card.lines.push(line);
    }
    return false;
  });
  return { rows: kept, cards: [...cards.values()] };
}
