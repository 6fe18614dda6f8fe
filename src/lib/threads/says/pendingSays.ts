import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { SayResult } from '#lib/bridge/channels/says.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { isRecord, payloadOf } from '#lib/bridge/runEvents/payload.ts';

/** Words said into a running agent that it has not read. They wait beside the composer. */
export interface PendingSay {
  /** `clientSayId` while they are on their way. */
  messageId: string;
  runId: string;
  content: string;
  /** Epoch milliseconds. */
  sentAt: number;
  attachments?: MessageAttachment[];
  sending?: boolean;
  /** The person takes them back. */
  withdrawing?: boolean;
}

const ON_ITS_WAY = 'client:';

/** The id of words that the service has not confirmed; it stores them under the bare client id. */
export function clientSayId(clientId: string): string {
  return ON_ITS_WAY + clientId;
}

/** Joins what is stored as unread with what this page said itself; the oldest first. */
export function mergePendingSays(
  messages: readonly ThreadMessage[],
  local: readonly PendingSay[],
): PendingSay[] {
  const says = messages.filter(({ role, said }) => role === 'user' && said);
  const known = new Set(says.map(({ messageId }) => messageId));
  const withdrawing = new Set(local.flatMap((say) => (say.withdrawing ? [say.messageId] : [])));
  const stored = says.flatMap((message) => {
    const say = pendingSayOf(message);
    if (!say) return [];
    return withdrawing.has(say.messageId) ? { ...say, withdrawing: true } : say;
  });
  // Words may be stored before the answer to their sending is here.
  const own = local.filter(({ messageId }) => !known.has(storedId(messageId)));
  return [...stored, ...own].toSorted((one, other) => one.sentAt - other.sentAt);
}

/** The words as they wait after `agent:say`; null when the agent has read them already. */
export function deliveredSay(result: SayResult): PendingSay | null {
  return result.delivered ? pendingSayOf(result.message) : null;
}

/**
 * The message that a run tells it has read ("say.read"). A page moves it from the pending ones into
 * the feed at once: the stored history is not read again while the run writes.
 */
export function readSayOf(event: RunEvent): ThreadMessage | null {
  const { message } = payloadOf(event);
  return event.eventType === 'say.read' && isMessage(message) ? message : null;
}

function pendingSayOf(message: ThreadMessage): PendingSay | null {
  const { messageId, content, createdAt, said, attachments } = message;
  if (!said || said.readAt !== null) return null;
  const at = Date.parse(createdAt);
  return {
    messageId,
    runId: said.runId,
    content,
    sentAt: Number.isNaN(at) ? Date.now() : at,
    ...(attachments && { attachments }),
  };
}

function storedId(messageId: string): string {
  return messageId.startsWith(ON_ITS_WAY) ? messageId.slice(ON_ITS_WAY.length) : messageId;
}

function isMessage(value: unknown): value is ThreadMessage {
  return (
    isRecord(value) &&
    typeof value['messageId'] === 'string' &&
    typeof value['content'] === 'string' &&
    typeof value['createdAt'] === 'string' &&
    value['role'] === 'user'
  );
}
