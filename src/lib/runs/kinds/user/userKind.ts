import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { messageTimeOf } from '#lib/bridge/runEvents/messageTime.ts';
import { given, isRecord, textAt } from '#lib/bridge/runEvents/payload.ts';
import type { RowBase } from '../../feedRow.ts';
import type { Kind } from '../kind.ts';

/** What a person wrote. */
export interface UserRow extends RowBase {
  kind: 'user';
  content: string;
  attachments?: readonly MessageAttachment[];
  sentAt?: number;
  /** The service has not confirmed it yet. */
  pending?: boolean;
  /** The assistant that handed the conversation over with these words. */
  handedOffBy?: string;
  /** The place in an artefact that the words are about. */
  commentedOn?: { artifactId: string; title: string; anchor?: unknown };
}

export const userKind: Kind<UserRow> = {
  look: 'words',
  key: ({ id }) => `msg:${id}`,
  isRunning: () => false,
  atRunEnd: (row) => row,
  standing: ({ content, attachments }) =>
    content.trim() === '' && !attachments?.length ? 'hidden' : 'apart',
  events: {},
};

export function userRowOf(message: ThreadMessage): UserRow {
  const { messageId, content, attachments, runId = null, metadata = {} } = message;
  const commented = metadata['commentedOn'];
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
