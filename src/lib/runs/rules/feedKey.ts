import type { FeedRow } from './feedRow.ts';
import { runErrorKeyOf } from './runErrorKey.ts';

/** What a row is known by for as long as it lives: live, stored, and after every reload. */
export function feedKeyOf(row: FeedRow): string {
  return row.feedKey ?? keyOfKind(row);
}

/** The key of the row that a step has. */
export function stepKey(stepId: string): string {
  return `step:${stepId}`;
}

function keyOfKind(row: FeedRow): string {
  switch (row.kind) {
    case 'flow':
      return row.stepId ? stepKey(row.stepId) : `flow:${row.id}`;
    case 'stream':
    case 'reasoning':
    case 'info':
    case 'memory':
      return `${row.kind}:${row.id}`;
    case 'fileop':
    case 'shellop':
    case 'matchop':
    case 'todoop':
    case 'imageop':
    case 'transport':
    case 'pageop':
    case 'site':
    case 'questionop':
      return `op:${row.toolCallId ?? row.id}`;
    case 'subagents':
      return `subs:${row.parentStepId}`;
    case 'delegation':
      return `deleg:${row.runId ?? row.parentStepId}`;
    case 'webcrawl':
      return row.card ? `webcrawl:${row.card.key}` : row.id;
    case 'report':
      return row.id;
    case 'runerror':
      return runErrorKeyOf(row.runId);
    case 'schedulecard':
      return `sched:${row.id}`;
    default:
      return `msg:${row.id}`;
  }
}
