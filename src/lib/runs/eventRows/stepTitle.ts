/*
 * Reads what a `step.update` says of its step. `stepFieldsOf` picks the typed fields out of the
 * payload, and `stepTitleSentence` puts them on a passing row so that the wording can make a title
 * from it. An event of another type, or one without a step id or title, has no sentence.
 */
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import {
  given,
  isRecord,
  listAt,
  numberAt,
  payloadOf,
  textAt,
  type Payload,
} from '../events/payload.ts';
import type { FlowRow } from '../rules/feedRow.ts';
import type { FeedWording } from '../rules/feedWording.ts';
import { stepStateOf } from '../rules/stepStatus.ts';

/** What a step is about, in the words of its title. */
export function stepTitleSentence(event: RunEvent, wording: FeedWording): string | undefined {
  const payload = payloadOf(event);
  const stepId = textAt(payload, 'stepId');
  const title = textAt(payload, 'title');
  if (event.eventType !== 'step.update' || stepId === undefined || title === undefined) {
    return undefined;
  }
  // This row serves only as the argument of `wording.stepTitle` and is not handed on, so its
  // `timestamp` can be 0.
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
  // The raw title is used where the wording has none of its own.
  return wording.stepTitle(step) ?? title;
}

/** What an event says of its step, without the fields that it leaves out. */
export function stepFieldsOf(payload: Payload): Partial<FlowRow> {
  // A range needs a number at both ends: `[3, 9]` is kept, `[3]` gives undefined.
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
