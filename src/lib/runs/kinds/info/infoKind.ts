import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { messageTimeOf } from '#lib/bridge/runEvents/messageTime.ts';
import { eventTimeOf, listAt, numberAt, payloadOf, textAt } from '#lib/bridge/runEvents/payload.ts';
import { unfinishedTurnText } from '../../runFailure.ts';
import type { RowBase } from '../../feedRow.ts';
import type { Kind, ReadEvent } from '../kind.ts';

/** Something that an agent tells the person while it works. */
export interface InfoRow extends RowBase {
  kind: 'info';
  nodeId: string;
  content: string;
  /** The same words have come as prose already. */
  alreadyStreamed: boolean;
}

/** The node whose effects are words to the person; other effects are told by their own events. */
const MESSAGE_NODE = 'message.info';

const tell: ReadEvent = (feed, event) => {
  const payload = payloadOf(event);
  const content = textAt(payload, 'content') ?? '';
  if (textAt(payload, 'nodeId') !== MESSAGE_NODE || content.trim() === '') return;
  const { runId } = event;
  const timestamp = eventTimeOf(event) ?? Date.now();
  feed.upsert({
    kind: 'info',
    // Words without an id come once a moment, so that the stored event gives the same row.
    id: textAt(payload, 'id') ?? `${runId ?? 'thread'}@${timestamp}`,
    ...(runId !== undefined && { runId }),
    nodeId: MESSAGE_NODE,
    content,
    timestamp,
    alreadyStreamed: payload['alreadyStreamed'] === true,
  });
};

export const infoKind: Kind<InfoRow> = {
  look: 'words',
  key: ({ id }) => `info:${id}`,
  isRunning: () => false,
  atRunEnd: (row) => row,
  standing: ({ alreadyStreamed }) => (alreadyStreamed ? 'hidden' : 'apart'),
  // The same event, live and as it is stored.
  events: { 'channel.effect_delivered': tell, 'effect.delivered': tell },
};

/** Stands where the answer would be: the runtime says in the person's language why there is none. */
export function unfinishedTurnRow(message: ThreadMessage, t: Translate): InfoRow {
  const { messageId: id, metadata = {}, runId = null } = message;
  const files = listAt(metadata, 'files').filter((name) => typeof name === 'string');
  const turn = {
    cause: textAt(metadata, 'cause'),
    gathered: numberAt(metadata, 'gathered'),
    files,
  };
  const content = unfinishedTurnText(turn, t) ?? '';
  const about = { nodeId: 'runtime_apology', alreadyStreamed: false };
  return { kind: 'info', id, timestamp: messageTimeOf(message), runId, content, ...about };
}
