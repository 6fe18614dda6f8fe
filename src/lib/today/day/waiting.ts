import type { ThreadListRow } from '#lib/bridge/channels/threads.ts';
import { threadHref } from '#lib/core/routes/threads.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';

/** Something that goes on without the person, or only with them. */
export interface WaitingItem {
  kind: 'thread';
  id: string;
  title: string | null;
  at: number;
  /** An agent asks something; else it still works. */
  asks: boolean;
}

/** The latest first. */
export const waitingItemsOf = (threads: readonly ThreadListRow[]): WaitingItem[] =>
  threads
    .filter(({ awaitingAnswer, status }) => awaitingAnswer || status === 'running')
    .toSorted((one, other) => other.updatedAt - one.updatedAt)
    .map(({ id, title, updatedAt, awaitingAnswer }) => ({
      kind: 'thread',
      id,
      title,
      at: updatedAt,
      asks: awaitingAnswer,
    }));

export interface WaitingRow {
  key: string;
  title: string;
  detail: string;
  action: string;
  href: string;
}

export const waitingRowOf = (
  t: Translate,
  { kind, id, title, asks }: WaitingItem,
  agent: string,
): WaitingRow => ({
  key: `${kind}:${id}`,
  title: title || t('chat.newConversation'),
  detail: t(asks ? 'today.hub.waiting.thread' : 'today.hub.waiting.working', { agent }),
  action: t(asks ? 'today.hub.waiting.answer' : 'today.hub.waiting.look'),
  href: threadHref(id),
});
