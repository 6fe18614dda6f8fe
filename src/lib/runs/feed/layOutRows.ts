import { runErrorCards, runErrorKeyOf } from '../kinds/runerror/runErrorKind.ts';
import { placeLaunches } from '../kinds/agentlaunch/agentLaunchKind.ts';
import { dropAnsweredStreams } from '../kinds/assistant/answeredStreams.ts';
import type { FailureWording } from '../runFailure.ts';
import { feedKeyOf } from '../askRow.ts';
import type { FeedRow } from '../feedRow.ts';
import { supersededKeysOf } from './mergeLiveRows.ts';
import { compareRows } from './feedOrder.ts';

/**
 * The rows of a thread in feed order, without those that others say again, and with one card for each
 * failed run. Runs that were started again have none.
 */
export function layOutRows(
  rows: Iterable<FeedRow>,
  relaunched: ReadonlySet<string>,
  wording: FailureWording,
): FeedRow[] {
  const all = [...rows];
  const superseded = supersededKeysOf(all);
  const kept = superseded.size === 0 ? all : all.filter((row) => !superseded.has(feedKeyOf(row)));
  dropAnsweredStreams(kept);
  const { rows: others, cards } = runErrorCards(kept, relaunched, wording);
  for (const { runId, lines, timestamp } of cards) {
    const id = runErrorKeyOf(runId);
    others.push({ kind: 'runerror', id, feedKey: id, timestamp, runId, errors: lines });
  }
  return placeLaunches(others.toSorted(compareRows));
}
