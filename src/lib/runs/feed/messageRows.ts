/*
 * Turns one stored message into feed rows through a chain of checks in which the first match
 * decides. Notifications and apologies are picked out before other system and runtime messages are
 * dropped, a user message gives a row unless it is still unread, and the rest is tried as tool
 * calls before it counts as prose or as an answer. Nothing is kept between calls: a row comes from
 * the message, its metadata and the context alone.
 */
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { given, isRecord, listAt, numberAt, textAt, type Payload } from '../events/payload.ts';
import { unfinishedTurnText } from '../failures/unfinishedTurnText.ts';
import { proseRowOf } from '../rows/proseRow.ts';
import type { AssistantRow, FeedRow, InfoRow, UserRow } from '../rules/feedRow.ts';
import { runtimeKindOf } from '../rules/hiddenMarkers.ts';
import { messageTimeOf } from '../rules/messageTime.ts';
import type { FeedContext } from './feedContext.ts';
import { toolCallRows } from './toolCallRows.ts';

/** The rows of a stored message: none for what the runtime keeps for itself. */
export function messageRows(message: ThreadMessage, context: FeedContext): readonly FeedRow[] {
  const { role, content, metadata = {} } = message;
  if (role === 'system' && metadata['kind'] === 'agent_notification') {
    const { messageId: id, runId = null } = message;
    return [
      { kind: 'notification', id, timestamp: messageTimeOf(message), runId, content, metadata },
    ];
  }
  // An apology has a runtime kind too, so it must be caught before the check for any runtime kind,
  // which would leave it without a row.
  const runtimeKind = runtimeKindOf(message);
  if (runtimeKind === 'runtime_apology') return [unfinishedTurnRow(message, context)];
  if (role === 'system' || runtimeKind !== undefined) return [];
  if (role === 'user') return isUnreadSay(message) ? [] : [userRow(message, metadata)];
  // An empty list is truthy and is returned as it is, so calls that were cut off show nothing.
  // Only undefined lets the message go on as prose or an answer.
  const calls = toolCallRows(message, context);
  if (calls) return calls;
  const isProse = textAt(metadata, 'proseStepId') !== undefined || metadata['kind'] === 'prose';
  return [isProse ? proseRowOf(message) : answerRow(message, metadata)];
}

/** Stands where the answer would be: the runtime says in the person's language why there is none. */
function unfinishedTurnRow(message: ThreadMessage, { wording }: FeedContext): InfoRow {
  const { messageId: id, metadata = {}, runId = null } = message;
  const files = listAt(metadata, 'files').filter((name) => typeof name === 'string');
  const turn = {
    cause: textAt(metadata, 'cause'),
    gathered: numberAt(metadata, 'gathered'),
    files,
  };
  const content = unfinishedTurnText(turn, wording.t) ?? '';
  const about = { nodeId: 'runtime_apology', alreadyStreamed: false };
  return { kind: 'info', id, timestamp: messageTimeOf(message), runId, content, ...about };
}

/** Words that an agent has not read yet wait beside the composer. */
function isUnreadSay({ said }: ThreadMessage): boolean {
  // A message without `said` was never waiting and is shown at once; only an explicit null in
  // `readAt` holds it back.
  return said !== undefined && said.readAt === null;
}

function userRow(message: ThreadMessage, metadata: Payload): UserRow {
  const { messageId, content, attachments, runId = null } = message;
  const commented = metadata['commentedOn'];
  // Anything but a record is read as an empty one, so the ids come out undefined and the comment
  // is left off. It needs both an artifact id and a title; the anchor may be missing.
  const { artifactId, title, anchor } = isRecord(commented) ? commented : {};
  const isOnArtifact = typeof artifactId === 'string' && typeof title === 'string';
  const timestamp = messageTimeOf(message);
  return {
    kind: 'user',
    id: messageId,
    timestamp,
    sentAt: timestamp,
    runId,
    content,
    ...given({
      attachments,
      handedOffBy: textAt(metadata, 'handedOffBy'),
      commentedOn: isOnArtifact ? { artifactId, title, anchor } : undefined,
    }),
  };
}

/**
 * Entries of `nodeIds` that are not strings are dropped, so places in `stepIds` need not match the
 * stored list. The variant is set only for a message that belongs to a run.
 */
function answerRow(message: ThreadMessage, metadata: Payload): AssistantRow {
  const { messageId, content, runId = null } = message;
  return {
    kind: 'assistant',
    id: messageId,
    timestamp: messageTimeOf(message),
    runId,
    content,
    stepIds: listAt(metadata, 'nodeIds').filter((id) => typeof id === 'string'),
    ...(runId !== null && { variant: 'result' }),
    ...given({ variantGroup: textAt(metadata, 'variantGroup') }),
  };
}
