/*
 * Reads a message's content as a JSON list of tool calls and makes one row for each. Content that
 * is no such list gives undefined, so the caller can treat it as ordinary text, while a list of
 * calls that was cut off gives no rows. Each call becomes a launch, a card or a plain action line,
 * tried in that order.
 */
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';
import {
  given,
  isRecord,
  listAt,
  type Payload,
  recordAt,
  recordIn,
  textAt,
} from '#lib/bridge/runEvents/payload.ts';
import type { FeedRow } from '../feedRow.ts';
import { isLaunchTool } from '../kinds/agentlaunch/agentLaunchKind.ts';
import { messageTimeOf } from '#lib/bridge/runEvents/messageTime.ts';
import type { FeedContext } from '../feedContext.ts';

/** The rows of a stored list of tool calls; undefined for a message that is none. */
export function toolCallRows(message: ThreadMessage, context: FeedContext): FeedRow[] | undefined {
  const calls = toolCallsOf(message.content);
  // Ids belong to calls by index, so this list must not be filtered: dropping a gap would shift
  // later ids onto the wrong calls.
  const nodeIds = listAt(message.metadata ?? {}, 'nodeIds');
  return calls?.map((call, place) => {
    const nodeId = nodeIds[place];
    return rowOfCall(
      message,
      call,
      place,
      typeof nodeId === 'string' ? nodeId : undefined,
      context,
    );
  });
}

function toolCallsOf(content: string): Payload[] | undefined {
  // Ordinary answers leave here without being parsed.
  if (!content.startsWith('[{')) return undefined;
  const calls = jsonIn(content);
  // One element that is no call makes the whole list an answer.
  if (Array.isArray(calls)) return calls.every(isToolCall) ? calls : undefined;
  // An agent may well answer with something that begins like a list; calls that were cut off when
  // they were stored are nothing to read.
  return BEGINS_CALLS.test(content) ? [] : undefined;
}

/**
 * Matches an opening call up to its function's name, or one that ends before it. `[{"id":"c1","ty`
 * matches, but `[{"id":1}, and so on` does not, because its first object closes without a
 * function.
 */
const BEGINS_CALLS = /^\[\{"(?:id|type|function)":[^{}]*(?:\{"name":|(?:\{"?\w*"?)?$)/;

function isToolCall(call: unknown): call is Payload {
  return isRecord(call) && isRecord(call['function']);
}

function rowOfCall(
  message: ThreadMessage,
  call: Payload,
  place: number,
  stepId: string | undefined,
  { cards, wording }: FeedContext,
): FeedRow {
  const called = recordAt(call, 'function');
  const toolName = textAt(called, 'name') ?? 'tool';
  // An empty message id is replaced as well, while `place` is used only when the call has no id.
  const id = stepId ?? `${message.messageId || 'mu'}_${textAt(call, 'id') ?? place}`;
  const timestamp = messageTimeOf(message);
  const runId = message.runId ?? null;
  // A launch without a step falls through to the card or the action line.
  if (stepId !== undefined && isLaunchTool(toolName)) {
    return { kind: 'agentlaunch', id, stepId, timestamp, runId };
  }
  const json = textAt(called, 'arguments');
  const card =
    json === undefined ? null : cards.opCardOf(toolName, json, id, timestamp, runId ?? undefined);
  // The card was asked for with undefined in place of a null run, so `runId` is set again here.
  if (card) return { ...card, runId, tool: toolName };
  const toolArgs = recordIn(json ?? '');
  return {
    kind: 'flow',
    id,
    timestamp,
    runId,
    category: 'action',
    text: wording.callSentence(toolName, toolArgs),
    toolName,
    ...given({ toolArgs, stepId, stepTitle: toolArgs && textAt(toolArgs, 'title') }),
  };
}
