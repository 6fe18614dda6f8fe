import { kindOf } from './kinds/all.ts';
import type { FeedRow } from './feedRow.ts';
import type { StepKind, ToolGroup } from './kinds/kind.ts';

/** What a row is known by for as long as it lives: live, stored, and after every reload. */
export function feedKeyOf(row: FeedRow): string {
  return row.feedKey ?? kindOf(row).key(row);
}

/** What the row tells of is still going on. */
export function isRunningRow(row: FeedRow): boolean {
  return kindOf(row).isRunning(row);
}

/** A row as it stands once its run has ended: nothing in it goes on. */
export function settleRowAtRunEnd(row: FeedRow): FeedRow {
  return kindOf(row).atRunEnd(row);
}

/** A row that has nothing to show. */
export function isHiddenRow(row: FeedRow): boolean {
  return kindOf(row).standing(row) === 'hidden';
}

/** A row that stands between the steps of a group without ending it: thoughts, and what nobody sees. */
export function isNeutralRow(row: FeedRow): boolean {
  const standing = kindOf(row).standing(row);
  return standing === 'between' || standing === 'hidden';
}

/** What kind of work a row counts as in a burst; undefined for one that is no step. */
export function burstKindOf(row: FeedRow): StepKind | undefined {
  const standing = kindOf(row).standing(row);
  return STEPS.find((kind) => kind === standing);
}

const STEPS = ['read', 'search', 'command', 'step'] as const;

export function toolGroupOf(row: FeedRow): ToolGroup | undefined {
  const standing = kindOf(row).standing(row);
  return standing === 'timetables' || standing === 'page' ? standing : undefined;
}

/** The row holds words that somebody said; every other one tells what was done. */
export function isSpokenRow(row: FeedRow): boolean {
  return kindOf(row).look === 'words';
}

/** Words that an agent has for the person, from the first one on. */
export function isAgentSpeaking(row: FeedRow): boolean {
  return isSpokenRow(row) && row.kind !== 'user' && !isHiddenRow(row);
}
