import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import {
  given,
  isRecord,
  listAt,
  numberAt,
  payloadOf,
  textAt,
  type Payload,
} from '#lib/bridge/runEvents/payload.ts';
import { stepStateOf } from '#lib/bridge/runEvents/steps.ts';
import { cleanText, writtenText } from '#lib/bridge/runEvents/visibleText.ts';
import {
  placeFailure,
  runErrorKindText,
  runFailureOf,
  type FailurePlacement,
} from '../../runFailure.ts';
import type { FeedWording } from '../../feedContext.ts';
import type { FlowRow } from './flowKind.ts';

/** Events that become a line of their own in the feed, or tell of a failure there. */
const SHOWN: ReadonlySet<string> = new Set([
  'artifact.delivery_pending',
  'exception.caught',
  'media_job.ended',
  'memory.created',
  'memory.removed',
  'memory.updated',
  'notification.info',
  'plan.approved',
  'plan.rejected',
  'replan.triggered',
  'run.canceled',
  'run.failed',
  'side_question.answered',
  'side_question.failed',
  'step.update',
  'stuck',
  'tool.call_failed',
  'workspace.snapshot_conflict',
]);

export interface EventText {
  text: string;
  /** Where a failure is told; null for anything else. */
  placed: Exclude<FailurePlacement, 'recovered'> | null;
}

/** How the feed tells an event; undefined for one that it doesn't show. `hidden` are further types. */
export function eventRowText(
  event: RunEvent,
  wording: FeedWording,
  hidden?: ReadonlySet<string>,
): EventText | undefined {
  const { eventType, category, text } = event;
  if (!text || !category || !SHOWN.has(eventType) || hidden?.has(eventType)) return undefined;
  const payload = payloadOf(event);
  const said =
    wording.eventSentence(eventType, payload) ??
    writtenText(text) ??
    stepTitleSentence(event, wording) ??
    cleanText(text);
  if (category !== 'error') return { text: said, placed: null };
  const placed = placeFailure(payload);
  if (placed === 'recovered') return undefined;
  return { text: runErrorKindText(runFailureOf(payload), wording) ?? said, placed };
}

/** What a step is about, in the words of its title. */
export function stepTitleSentence(event: RunEvent, wording: FeedWording): string | undefined {
  const payload = payloadOf(event);
  const stepId = textAt(payload, 'stepId');
  const title = textAt(payload, 'title');
  if (event.eventType !== 'step.update' || stepId === undefined || title === undefined) {
    return undefined;
  }
  const step: FlowRow = {
    kind: 'flow',
    id: stepId,
    stepId,
    timestamp: 0,
    category: 'action',
    text: title,
    live: stepStateOf(textAt(payload, 'status')) === 'running',
    ...stepFieldsOf(payload),
  };
  return wording.stepTitle(step) ?? title;
}

/** What an event says of its step, without the fields that it leaves out. */
export function stepFieldsOf(payload: Payload): Partial<FlowRow> {
  const [first, last] = listAt(payload, 'toolRange');
  const hasRange = typeof first === 'number' && typeof last === 'number';
  return given({
    stepTitle: textAt(payload, 'title'),
    titleKind: textAt(payload, 'titleKind'),
    toolName: textAt(payload, 'toolName'),
    toolArgs: isRecord(payload['toolArgs']) ? payload['toolArgs'] : undefined,
    skillId: textAt(payload, 'skillId'),
    parentStepId: textAt(payload, 'parentStepId'),
    startedAt: numberAt(payload, 'startedAt'),
    completedAt: numberAt(payload, 'completedAt'),
    tokensFreed: numberAt(payload, 'tokensFreed'),
    toolPath: textAt(payload, 'toolPath'),
    toolRange: hasRange ? ([first, last] as const) : undefined,
  });
}
