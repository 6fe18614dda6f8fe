import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { messageTimeOf } from '#lib/bridge/runEvents/messageTime.ts';
import { given, isRecord, listAt, textAt } from '#lib/bridge/runEvents/payload.ts';
import { visibleTextOf } from '#lib/bridge/runEvents/visibleText.ts';
import type { AttachmentItem } from '../../attachments/attachmentItem.ts';
import type { FeedRow, RowBase } from '../../feedRow.ts';
import type { Kind } from '../kind.ts';
import { madeThings } from '../stream/streamKind.ts';

/** What an agent answered. */
export interface AssistantRow extends RowBase {
  kind: 'assistant';
  content: string;
  /** The steps whose prose the answer says again; that prose is not shown beside it. */
  stepIds: readonly string[];
  /** Set on the answer of a run. */
  variant?: 'result';
  /** The files that were stored with it. */
  attachments?: readonly AttachmentItem[];
  /** Answers to the same question, of which one is shown. */
  variantGroup?: string;
}

export const assistantKind: Kind<AssistantRow> = {
  look: 'words',
  key: ({ id }) => `msg:${id}`,
  isRunning: () => false,
  atRunEnd: (row) => row,
  standing: () => 'apart',
  events: {},
  extras: (row, groups) => ({
    ...madeThings(row, groups),
    ...given({ pushed: groups.files.get(row.runId ?? '') }),
  }),
};

export function answerRowOf(message: ThreadMessage): AssistantRow {
  const { messageId, content, runId = null, metadata = {} } = message;
  return {
    kind: 'assistant',
    id: messageId,
    timestamp: messageTimeOf(message),
    runId,
    content,
    stepIds: listAt(metadata, 'nodeIds').filter((id) => typeof id === 'string'),
    ...(runId !== null && { variant: 'result' }),
    ...given({
      variantGroup: textAt(metadata, 'variantGroup'),
      attachments: storedAttachments(listAt(metadata, 'attachments')),
    }),
  };
}

/** The files of an answer, as many versions of the service have stored them. */
function storedAttachments(stored: readonly unknown[]): AttachmentItem[] | undefined {
  const items = stored.filter(isRecord).map((file) => {
    const text = (name: string) => textAt(file, name);
    return given({
      target: text('target'),
      path: text('path'),
      mimeType: text('mimeType'),
      label: text('label'),
      role: text('role'),
      artifactId: text('artifactId'),
    });
  });
  const placed = items.filter(({ target, path }) => target ?? path);
  return placed.length > 0 ? placed : undefined;
}

/** Below an answer stands a line of what can be done with it. */
export function hasActs(row: FeedRow): boolean {
  return (
    row.kind === 'assistant' && row.variant === 'result' && visibleTextOf(row.content).trim() !== ''
  );
}
