/*
 * Builds the card of a tool call in two stages. `opRowOf` makes it from a `step.update` that
 * carries the arguments as a record, and `settledOpRow` later lays the outcome over that row, with
 * `resultOf` reading the payload into the result that the builder takes. What the card holds is
 * left to the `OpCardBuilder` that both are given.
 */
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import {
  eventTimeOf,
  given,
  isRecord,
  listAt,
  payloadOf,
  textAt,
  type Payload,
} from '../events/payload.ts';
import type { OpRow } from '../rules/feedRow.ts';
import type { OpCardBuilder, ToolResult } from '../rules/opCard.ts';
import { stepStateOf } from '../rules/stepStatus.ts';
import { toolFactsOf } from '../rules/toolFacts.ts';
import { bareStepRow } from './stepRow.ts';

/** The card of a call that begins; undefined for a tool without one. */
export function opRowOf(event: RunEvent, cards: OpCardBuilder): OpRow | undefined {
  const payload = payloadOf(event);
  const stepId = textAt(payload, 'stepId');
  const tool = textAt(payload, 'toolName');
  const { toolArgs } = payload;
  if (event.eventType !== 'step.update' || !isRecord(toolArgs)) return undefined;
  if (stepId === undefined || tool === undefined) return undefined;
  // The bare row is made just for its time: `startedAt` of the payload, else the time of the
  // event, else now.
  const { timestamp } = bareStepRow(stepId, event);
  const card = cards.opCardOf(tool, JSON.stringify(toolArgs), stepId, timestamp, event.runId);
  if (!card) return undefined;
  return {
    ...card,
    runId: event.runId ?? null,
    tool,
    live: stepStateOf(textAt(payload, 'status')) === 'running',
  };
}

/** The card of a call with what came of it: an event of the call, or of its step. */
export function settledOpRow(row: OpRow, event: RunEvent, cards: OpCardBuilder): OpRow {
  const payload = payloadOf(event);
  const state = stepStateOf(textAt(payload, 'status'));
  const failed = event.eventType === 'tool.call_failed' || state === 'failed';
  // The text of the event stands in for the output only after a failure; otherwise a call without
  // output settles with an empty string.
  const output = textAt(payload, 'output') ?? (failed ? event.text : undefined) ?? '';
  // Without a reason, `true` still tells that the call did not run.
  const notRun = state === 'notRun' ? (textAt(payload, 'reason') ?? true) : undefined;
  const card = cards.settleOpCard(row, output, {
    ...resultOf(payload, failed),
    ...given({ notRun }),
  });
  // The row stops being live whatever the status says, so only an event that ends the call belongs
  // here.
  return { ...row, ...card, live: false, ...given({ completedAt: eventTimeOf(event) }) };
}

function resultOf(payload: Payload, failed: boolean): ToolResult {
  const [first, last] = listAt(payload, 'range');
  const isRange = typeof first === 'number' && typeof last === 'number';
  return given({
    status: failed ? 'failed' : undefined,
    facts: toolFactsOf(payload['facts']),
    range: isRange ? ([first, last] as const) : undefined,
    editHunks: listAt(payload, 'editHunks').filter(isRecord),
    gitDiff: textAt(payload, 'gitDiff'),
    toolPath: textAt(payload, 'toolPath'),
    answers: payload['answers'],
  });
}
