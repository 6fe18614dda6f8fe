import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { messageTimeOf } from '#lib/bridge/runEvents/messageTime.ts';
import { given, listAt, textAt } from '#lib/bridge/runEvents/payload.ts';
import { visibleTextOf } from '#lib/bridge/runEvents/visibleText.ts';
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
  extras: madeThings,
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
    ...given({ variantGroup: textAt(metadata, 'variantGroup') }),
  };
}

/** Below an answer stands a line of what can be done with it. */
export function hasActs(row: FeedRow): boolean {
  return (
    row.kind === 'assistant' && row.variant === 'result' && visibleTextOf(row.content).trim() !== ''
  );
}
