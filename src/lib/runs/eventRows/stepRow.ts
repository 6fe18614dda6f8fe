/*
 * Folds `step.update` events into the flow row of a step. `stepRowOf` starts from the row before,
 * or from `bareStepRow` where there is none, and lays over it what the new event says. The caller
 * keeps the row between events and has to pass them in order, because the later one wins.
 */
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import {
  eventTimeOf,
  given,
  numberAt,
  payloadOf,
  recordAt,
  textAt,
  type Payload,
} from '../events/payload.ts';
import type { FlowRow } from '../rules/feedRow.ts';
import type { FeedWording } from '../rules/feedWording.ts';
import { stepStateOf } from '../rules/stepStatus.ts';
import { eventRowText } from './eventRowText.ts';
import { stepFieldsOf } from './stepTitle.ts';

/** The row of a step with one `step.update` more. */
export function stepRowOf(
  event: RunEvent,
  before: FlowRow | undefined,
  wording: FeedWording,
): FlowRow | undefined {
  const payload = payloadOf(event);
  const stepId = textAt(payload, 'stepId');
  if (event.eventType !== 'step.update' || stepId === undefined) return undefined;
  const state = stepStateOf(textAt(payload, 'status'));
  const reason = textAt(payload, 'reason');
  // The order of the spreads decides: the event overrides the row before, and `category` and
  // `live` are worked out anew. A row that already carries a `failure` stays an error, even when
  // the new status is not a failed one.
  return {
    ...(before ?? bareStepRow(stepId, event)),
    ...stepFieldsOf(payload),
    category: state === 'failed' || before?.failure ? 'error' : 'action',
    live: state === 'running',
    ...given({
      text: eventRowText(event, wording)?.text,
      liveMessage: state === 'running' ? reason : undefined,
      notRun: state === 'notRun' ? (reason ?? true) : undefined,
      compaction: payload['titleKind'] === 'compaction' ? compactionOf(payload, state) : undefined,
    }),
  };
}

/** A summary that is never told to be finished stays unfinished, also when its run ends. */
function compactionOf(payload: Payload, state: string): FlowRow['compaction'] {
  const fold = recordAt(payload, 'fold');
  const before = numberAt(fold, 'before');
  const after = numberAt(fold, 'after');
  // The sizes count only as a pair; with `before` alone there is no `fold`.
  const sized = before !== undefined && after !== undefined;
  return { unfinished: state === 'running', ...(sized && { fold: { before, after } }) };
}

/** A step of which nothing is known but that an event names it. */
export function bareStepRow(stepId: string, event: RunEvent): FlowRow {
  // The `timestamp` is settled here: later updates take it over from the row before, so a step
  // keeps its place in time.
  return {
    kind: 'flow',
    id: stepId,
    stepId,
    category: 'action',
    text: '',
    timestamp: numberAt(payloadOf(event), 'startedAt') ?? eventTimeOf(event) ?? Date.now(),
    runId: event.runId ?? null,
    live: true,
  };
}
