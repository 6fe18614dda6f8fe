import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { delegationRowOf } from '../eventRows/delegationRow.ts';
import { eventRowText, runFailureOf } from '../eventRows/eventRowText.ts';
import { infoRowOfEvent } from '../eventRows/infoRow.ts';
import { applyMemoryEvent, memoryRowId } from '../eventRows/memoryRows.ts';
import { mutationRowOf, restoredMutations } from '../eventRows/mutationRow.ts';
import { opRowOf, settledOpRow } from '../eventRows/opRow.ts';
import { foldReportEvent, reportNodeOf } from '../eventRows/reports.ts';
import { chipRowOf, stepChipOf } from '../eventRows/stepChips.ts';
import { bareStepRow, stepRowOf } from '../eventRows/stepRow.ts';
import { subStepsOf } from '../eventRows/subSteps.ts';
import { thoughtRowOf } from '../eventRows/thoughtRow.ts';
import { applyCrawlEvent, crawlKeyOf } from '../eventRows/webCrawl.ts';
import { eventTimeOf, given, payloadOf, textAt } from '../events/payload.ts';
import { parseToolStalled } from '../events/toolStalled.ts';
import { stepKey } from '../rules/feedKey.ts';
import type { FeedRow, FlowRow } from '../rules/feedRow.ts';
import { isOpRow } from '../rules/opRows.ts';
import { toolFactsOf } from '../rules/toolFacts.ts';
import { applyWritingEvent } from '../state/artifactWriting.ts';
import type { FeedAccessor } from '../streaming/feedAccessor.ts';
import type { FeedContext } from './feedContext.ts';

/** The rows of one thread, with a look at all of them. */
export interface FeedRows extends FeedAccessor {
  all(): Iterable<FeedRow>;
}

type Apply = (feed: FeedRows, event: RunEvent, context: FeedContext) => void;

/**
 * Puts what an event tells into the rows of its thread. Everything that it goes by stands in the rows
 * themselves, so that stored events and live ones come to the same feed.
 */
export function applyRunEvent(feed: FeedRows, event: RunEvent, context: FeedContext): void {
  (APPLY.get(event.eventType) ?? tellEvent)(feed, event, context);
}

const tellMemory: Apply = (feed, event, { memories }) => {
  const before = feed.get(`memory:${memoryRowId(event)}`);
  const known = before?.kind === 'memory' ? before : undefined;
  const row = applyMemoryEvent(known, event, memories);
  if (row && row !== known) feed.upsert(row);
};

function tellCrawl(feed: FeedRows, event: RunEvent): void {
  const key = crawlKeyOf(event);
  if (key === undefined) return;
  const before = feed.get(`webcrawl:${key}`);
  const built = before?.kind === 'webcrawl' && before.card ? builtCardOf(before, key) : undefined;
  const next = applyCrawlEvent(built, key, event);
  if (!next || next === built) return;
  const { card, at, runId = null } = next;
  feed.upsert({ kind: 'webcrawl', id: `webcrawl_${key}`, timestamp: at, at, runId, card });
}

function builtCardOf({ at, runId, card }: Extract<FeedRow, { kind: 'webcrawl' }>, key: string) {
  return card && { key, card, at, ...(runId && { runId }) };
}

function tellReport(feed: FeedRows, event: RunEvent): void {
  const nodeId = reportNodeOf(event);
  if (nodeId === undefined) return;
  const id = `report:${nodeId}`;
  const before = feed.get(id);
  const known = before?.kind === 'report' ? before : undefined;
  const report = foldReportEvent(known?.report, event);
  if (!report) return;
  const timestamp = known?.timestamp ?? eventTimeOf(event) ?? Date.now();
  const { runId = null } = report;
  feed.upsert({ kind: 'report', id, timestamp, runId, report });
}

function tellEffect(feed: FeedRows, event: RunEvent): void {
  const row = infoRowOfEvent(event);
  if (row) feed.upsert(row);
}

const tellMutation: Apply = (feed, event, { threadId }) => {
  const mutation = mutationRowOf(event);
  if (mutation && (mutation.threadId ?? threadId) === threadId) feed.upsert(mutation.row);
};

function tellDelegation(feed: FeedRows, event: RunEvent): void {
  const before = feed.get(`deleg:${event.runId ?? textAt(payloadOf(event), 'stepId')}`);
  const row = delegationRowOf(event, before?.kind === 'delegation' ? before : undefined);
  if (row) feed.upsert(row);
}

const tellStep: Apply = (feed, event, { cards, wording }) => {
  const stepId = textAt(payloadOf(event), 'stepId');
  if (stepId === undefined) return;
  const row = stepRowOf(event, flowRowOf(feed, stepId), wording);
  if (row) feed.upsert(row);
  const known = feed.get(`op:${stepId}`);
  const call = known ?? opRowOf(event, cards);
  // What came of a call is told before its step ends; one without a word on it ends with the step.
  if (call && isOpRow(call) && call.status === 'action' && row?.live === false) {
    feed.upsert(settledOpRow(call, event, cards));
  } else if (call && !known) feed.upsert(call);
  tellThought(feed, event);
  const chip = stepChipOf(event);
  if (chip) feed.upsert(chipRowOf(chip));
  if (feed.get(`webcrawl:read:${stepId}`)) tellCrawl(feed, event);
};

function tellThought(feed: FeedRows, event: RunEvent): void {
  const stepId = textAt(payloadOf(event), 'stepId') ?? '';
  const step = flowRowOf(feed, stepId);
  const thought = thoughtRowOf(event, step?.startedAt ?? step?.timestamp);
  if (thought) feed.upsert(thought);
}

const tellCall: Apply = (feed, event, context) => {
  const payload = payloadOf(event);
  const stepId = textAt(payload, 'stepId');
  const call = feed.get(`op:${stepId}`);
  if (call && isOpRow(call)) feed.upsert(settledOpRow(call, event, context.cards));
  else {
    const failed = event.eventType === 'tool.call_failed';
    if (failed) tellEvent(feed, event, context);
    const errorMessage = failed ? textAt(payload, 'output') : undefined;
    changeStep(feed, event, { facts: toolFactsOf(payload['facts']), errorMessage });
  }
};

const tellWriting: Apply = (feed, event) => {
  const step = flowRowOf(feed, textAt(payloadOf(event), 'stepId') ?? '');
  changeStep(feed, event, { writing: applyWritingEvent(step?.writing, event) });
};

/** Adds to the row of the event's step, which may not have been told of yet. */
function changeStep(feed: FeedRows, event: RunEvent, change: Partial<FlowRow>): void {
  const stepId = textAt(payloadOf(event), 'stepId');
  if (stepId === undefined) return;
  const row = flowRowOf(feed, stepId) ?? bareStepRow(stepId, event);
  feed.upsert({ ...row, ...given(change) });
}

function flowRowOf(feed: FeedRows, stepId: string): FlowRow | undefined {
  const row = feed.get(stepKey(stepId));
  return row?.kind === 'flow' ? row : undefined;
}

/** An event that is told in a line of its own, or a failure that its step's line tells. */
function tellEvent(feed: FeedRows, event: RunEvent, { wording }: FeedContext): void {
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
    category: event.category ?? 'info',
    text,
    ...given({ failure, failedEnd: event.eventType === 'run.failed' || undefined }),
  });
}

/** That a run was stopped is told more than once. It stands in one line, which says why if any does. */
const tellStop: Apply = (feed, event, context) => {
  const { cause, note } = payloadOf(event);
  const saysWhy = event.eventType === 'run.canceled' && (cause ?? note) !== undefined;
  const id = `stop_${event.runId}`;
  if (saysWhy || !feed.get(`flow:${id}`)) tellEvent(feed, { ...event, eventId: id }, context);
};

const APPLY: ReadonlyMap<string, Apply> = new Map<string, Apply>([
  ['run.canceled', tellStop],
  [
    'notification.info',
    (feed, event, context) => {
      const isStop = payloadOf(event)['kind'] === 'run_stopped';
      (isStop ? tellStop : tellEvent)(feed, event, context);
    },
  ],
  ['memory.startup_recall', tellMemory],
  ['memory.recalled', tellMemory],
  ['tool.web_fetch_url', tellCrawl],
  ['tool.web_search_results', tellCrawl],
  ['report.section_started', tellReport],
  ['report.text_appended', tellReport],
  ['report.source_cited', tellReport],
  ['report.checkpoint', tellReport],
  ['report.finished', tellReport],
  ['artifact.writing.page', tellWriting],
  ['artifact.writing.ended', tellWriting],
  ['artifact.writing.failed', tellWriting],
  ['artifact.updated', tellMutation],
  ['artifact.snapshot', tellMutation],
  [
    'artifact.restored',
    (feed, event) => {
      for (const row of restoredMutations(event, feed.all())) feed.upsert(row);
    },
  ],
  ['task.launched', tellDelegation],
  ['agent.message_sent', tellDelegation],
  ['task.notification_ready', tellDelegation],
  ['step.update', tellStep],
  ['thought.emitted', tellThought],
  ['tool.call_completed', tellCall],
  ['tool.call_failed', tellCall],
  [
    'step.substeps',
    (feed, event) => changeStep(feed, event, { subSteps: subStepsOf(event)?.items }),
  ],
  [
    'tool.stalled',
    (feed, event) => {
      const stalled = parseToolStalled(event.payload);
      if (stalled) changeStep(feed, event, { stalledBudgetMs: stalled.budgetMs });
    },
  ],
  ['channel.effect_delivered', tellEffect],
  // The same event, as it is stored.
  [
    'effect.delivered',
    (feed, event) => tellEffect(feed, { ...event, eventType: 'channel.effect_delivered' }),
  ],
]);
