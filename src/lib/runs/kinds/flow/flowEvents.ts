import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { eventTimeOf, given, payloadOf, textAt } from '#lib/bridge/runEvents/payload.ts';
import { stepKey } from '#lib/bridge/runEvents/steps.ts';
import { toolFactsOf } from '#lib/bridge/runEvents/toolFacts.ts';
import { parseToolStalled } from '#lib/bridge/runEvents/toolStalled.ts';
import { runFailureOf } from '../../runFailure.ts';
import { applyWritingEvent } from '../../artifactWriting.ts';
import type { FeedRows } from '../../feedContext.ts';
import type { EventReaders, ReadEvent } from '../kind.ts';
import { eventRowText } from './eventRowText.ts';
import type { FlowRow } from './flowKind.ts';
import { bareStepRow, stepRowOf, subStepsOf } from './stepRow.ts';

/** An event that is told in a line of its own, or a failure that its step's line tells. */
export const tellEvent: ReadEvent = (feed, event, { wording }) => {
  const told = eventRowText(event, wording);
  if (!told) return;
  const { text, placed } = told;
  const failure = placed === null ? undefined : runFailureOf(payloadOf(event));
  if (placed !== null && placed !== 'own-row') {
    changeStep(feed, event, { category: 'error', failure });
    return;
  }
  const at = eventTimeOf(event);
  feed.upsert({
    kind: 'flow',
    id: event.eventId ?? event.id ?? `${event.eventType}@${event.createdAt}`,
    timestamp: at ?? Date.now(),
    runId: event.runId ?? null,
    category: categoryOf(event),
    text,
    ...given({ failure, failedEnd: event.eventType === 'run.failed' || undefined }),
  });
};

/** What a line of news is about. The service calls much of it an action, as if the agent had done something. */
function categoryOf({ eventType, category = 'info', payload }: RunEvent): string {
  if (category === 'error') return category;
  if (eventType.startsWith('side_question.')) return 'question';
  const { kind } = payloadOf({ payload });
  if (eventType === 'stuck' || kind === 'storage_full') return 'attention';
  if (kind === 'run_stopped') return 'lifecycle';
  return eventType === 'notification.info' ? 'info' : category;
}

/** That a run was stopped is told more than once. It stands in one line, which says why if any does. */
const tellStop: ReadEvent = (feed, event, context) => {
  const { cause, note } = payloadOf(event);
  const saysWhy = event.eventType === 'run.canceled' && (cause ?? note) !== undefined;
  const id = `stop_${event.runId}`;
  if (saysWhy || !feed.get(`flow:${id}`)) tellEvent(feed, { ...event, eventId: id }, context);
};

/** A call without a card, which the line of its step tells. */
const tellCall: ReadEvent = (feed, event, context) => {
  const payload = payloadOf(event);
  if (feed.get(`op:${textAt(payload, 'stepId')}`)) return;
  const failed = event.eventType === 'tool.call_failed';
  if (failed) tellEvent(feed, event, context);
  const errorMessage = failed ? textAt(payload, 'output') : undefined;
  changeStep(feed, event, { facts: toolFactsOf(payload['facts']), errorMessage });
};

const tellWriting: ReadEvent = (feed, event) => {
  const step = flowRowOf(feed, textAt(payloadOf(event), 'stepId') ?? '');
  changeStep(feed, event, { writing: applyWritingEvent(step?.writing, event) });
};

export const FLOW_EVENTS: EventReaders = {
  'step.update'(feed, event, { wording }) {
    const stepId = textAt(payloadOf(event), 'stepId');
    if (stepId === undefined) return;
    const row = stepRowOf(event, flowRowOf(feed, stepId), wording);
    if (row) feed.upsert(row);
  },
  'step.substeps'(feed, event) {
    changeStep(feed, event, { subSteps: subStepsOf(event)?.items });
  },
  'tool.call_completed': tellCall,
  'tool.call_failed': tellCall,
  'tool.stalled'(feed, event) {
    const stalled = parseToolStalled(event.payload);
    if (stalled) changeStep(feed, event, { stalledBudgetMs: stalled.budgetMs });
  },
  'artifact.writing.page': tellWriting,
  'artifact.writing.ended': tellWriting,
  'artifact.writing.failed': tellWriting,
  'run.canceled': tellStop,
  'notification.info'(feed, event, context) {
    const isStop = payloadOf(event)['kind'] === 'run_stopped';
    (isStop ? tellStop : tellEvent)(feed, event, context);
  },
};

/** Adds to the row of the event's step, which may not have been told of yet. */
function changeStep(feed: FeedRows, event: RunEvent, change: Partial<FlowRow>): void {
  const stepId = textAt(payloadOf(event), 'stepId');
  if (stepId === undefined) return;
  const row = flowRowOf(feed, stepId) ?? bareStepRow(stepId, event);
  feed.upsert({ ...row, ...given(change) });
}

export function flowRowOf(feed: Pick<FeedRows, 'get'>, stepId: string): FlowRow | undefined {
  const row = feed.get(stepKey(stepId));
  return row?.kind === 'flow' ? row : undefined;
}
