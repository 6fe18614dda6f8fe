import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import {
  eventTimeOf,
  given,
  isRecord,
  numberAt,
  payloadOf,
  recordAt,
  textAt,
  type Payload,
} from '#lib/bridge/runEvents/payload.ts';
import { stepStateOf } from '#lib/bridge/runEvents/steps.ts';
import type { FeedWording } from '../../feedContext.ts';
import type { FeedRow } from '../../feedRow.ts';
import { eventRowText, stepFieldsOf } from './eventRowText.ts';
import type { FlowRow, SubStep } from './flowKind.ts';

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
  const sized = before !== undefined && after !== undefined;
  return { unfinished: state === 'running', ...(sized && { fold: { before, after } }) };
}

/** A step of which nothing is known but that an event names it. */
export function bareStepRow(stepId: string, event: RunEvent): FlowRow {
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

/** The parts of each step, as they were told last. */
export function subStepsByStep(events: Iterable<RunEvent>): Map<string, readonly SubStep[]> {
  const steps = new Map<string, readonly SubStep[]>();
  for (const event of events) {
    const told = subStepsOf(event);
    if (told) steps.set(told.stepId, told.items);
  }
  return steps;
}

export function subStepsOf(
  event: RunEvent,
): { stepId: string; items: readonly SubStep[] } | undefined {
  if (event.eventType !== 'step.substeps') return undefined;
  const { stepId, items } = payloadOf(event);
  if (typeof stepId !== 'string' || !Array.isArray(items)) return undefined;
  return { stepId, items: items.filter(isSubStep) };
}

/** Puts the parts of the steps on the rows of the steps, in place. */
export function attachSubSteps(
  rows: Iterable<FeedRow>,
  subSteps: ReadonlyMap<string, readonly SubStep[]>,
): void {
  for (const row of rows) {
    if (row.kind !== 'flow' || !row.stepId) continue;
    const items = subSteps.get(row.stepId);
    if (items) row.subSteps = items;
  }
}

function isSubStep(item: unknown): item is SubStep {
  return isRecord(item) && typeof item['id'] === 'string' && typeof item['status'] === 'string';
}
