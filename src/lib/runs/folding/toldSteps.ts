import { stepKey } from '#lib/bridge/runEvents/steps.ts';
import { feedKeyOf } from '../askRow.ts';
import type { FeedRow, RowOf } from '../feedRow.ts';

/**
 * The keys of the steps that need no line of their own, since a card tells all of them: a search, the
 * reading of pages, a report. What failed keeps its line, which says why.
 */
export function stepsToldByCards(rows: readonly FeedRow[]): ReadonlySet<string> {
  const told = new Set<string>();
  const searches = new Set<string>();
  for (const row of rows) {
    if (row.kind === 'report') told.add(stepKey(row.report.nodeId));
    if (row.kind !== 'webcrawl') continue;
    for (const { stepId } of row.card?.urls ?? []) if (stepId) told.add(stepKey(stepId));
    const query = shownQueryOf(row);
    if (query !== undefined) searches.add(`${row.runId} ${query}`);
  }
  if (told.size === 0 && searches.size === 0) return told;
  for (const row of rows) {
    if (row.kind !== 'flow' || row.stepId === undefined) continue;
    const key = feedKeyOf(row);
    if (row.category === 'error') told.delete(key);
    else if (searches.has(`${row.runId} ${String(row.toolArgs?.['query'])}`)) told.add(key);
  }
  return told;
}

/** A card is called after the first question of its search; the others have only their steps. */
function shownQueryOf({ card }: RowOf<'webcrawl'>): string | undefined {
  return card?.searchId === undefined ? undefined : card.queries[0]?.text;
}
