/*
 * Turns one stored message into the rows that a feed shows for it, through a chain of checks in
 * which the first match wins. Special cases come before the broader checks that would swallow
 * them, and an ordinary answer is what remains at the end.
 */
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { textAt } from '#lib/bridge/runEvents/payload.ts';
import { answerRowOf } from './kinds/assistant/assistantKind.ts';
import type { FeedRow } from './feedRow.ts';
import { unfinishedTurnRow } from './kinds/info/infoKind.ts';
import { proseRowOf } from './kinds/stream/streamKind.ts';
import { userRowOf } from './kinds/user/userKind.ts';
import { runtimeKindOf } from '#lib/bridge/runEvents/visibleText.ts';
import { messageTimeOf } from '#lib/bridge/runEvents/messageTime.ts';
import type { FeedContext } from './feedContext.ts';
import { toolCallRows } from './feed/toolCallRows.ts';

/** The rows of a stored message: none for what the runtime keeps for itself. */
export function messageRows(message: ThreadMessage, context: FeedContext): readonly FeedRow[] {
  const { role, content, metadata = {} } = message;
  // This has to precede the check below that drops system messages.
  if (role === 'system' && metadata['kind'] === 'agent_notification') {
    const { messageId: id, runId = null } = message;
    return [
      { kind: 'notification', id, timestamp: messageTimeOf(message), runId, content, metadata },
    ];
  }
  const runtimeKind = runtimeKindOf(message);
  // An apology has a runtime kind too, so the next check would drop it.
  if (runtimeKind === 'runtime_apology') return [unfinishedTurnRow(message, context.wording.t)];
  if (role === 'system' || runtimeKind !== undefined) return [];
  if (role === 'user') return isUnreadSay(message) ? [] : [userRowOf(message)];
  const calls = toolCallRows(message, context);
  if (calls) return calls;
  const isProse = textAt(metadata, 'proseStepId') !== undefined || metadata['kind'] === 'prose';
  return [isProse ? proseRowOf(message) : answerRowOf(message)];
}

/** Words that an agent has not read yet wait beside the composer. */
function isUnreadSay({ said }: ThreadMessage): boolean {
  // Without `said` a message counts as read; only an explicit null in `readAt` holds it back.
  return said !== undefined && said.readAt === null;
}
