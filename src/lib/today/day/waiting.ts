import type { ActivityItem, Approval } from '#lib/activity/records.ts';
import type { ThreadListRow } from '#lib/bridge/channels/threads.ts';
import { activityHref, approvalsHref } from '#lib/core/routes/activity.ts';
import { threadHref } from '#lib/core/routes/threads.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';

/** Something that waits for the person, or goes on without them. */
export interface WaitingItem {
  kind: 'draft' | 'thread' | 'approval';
  id: string;
  title: string | null;
  at: number;
  /** The person is asked something; else an agent still works. */
  asks: boolean;
  threadId: string | null;
}

interface Sources {
  drafts: readonly ActivityItem[];
  threads: readonly ThreadListRow[];
  approvals: readonly Approval[];
}

/** Letters first, then conversations, then what else wants a yes; the latest first. */
export function waitingItemsOf({ drafts, threads, approvals }: Sources): WaitingItem[] {
  const waiting = threads
    .filter(({ awaitingAnswer, status }) => awaitingAnswer || status === 'running')
    .toSorted((one, other) => other.updatedAt - one.updatedAt);
  const known = new Set(waiting.map(({ id }) => id));
  return [
    ...drafts.map(({ id, title, createdAt: at }) => ({
      kind: 'draft' as const,
      id,
      title,
      at,
      asks: true,
      threadId: null,
    })),
    ...waiting.map(({ id, title, updatedAt: at, awaitingAnswer: asks }) => ({
      kind: 'thread' as const,
      id,
      title,
      at,
      asks,
      threadId: id,
    })),
    ...approvals
      .filter(({ threadId }) => threadId === null || !known.has(threadId))
      .toSorted((one, other) => other.askedAt - one.askedAt)
      .map(({ id, subject: title, askedAt: at, threadId }) => ({
        kind: 'approval' as const,
        id,
        title,
        at,
        asks: true,
        threadId,
      })),
  ];
}

export interface WaitingRow {
  key: string;
  title: string;
  detail: string;
  action: string;
  href: string;
}

interface Around {
  /** The agent of a conversation. */
  agentOf: (threadId: string) => string;
  /** How an instant is written. */
  clock: (at: number) => string;
}

export function waitingRowOf(
  t: Translate,
  item: WaitingItem,
  { agentOf, clock }: Around,
): WaitingRow {
  const { kind, id, asks } = item;
  const key = `${kind}:${id}`;
  const title = item.title || t('chat.newConversation');
  switch (kind) {
    case 'draft':
      return {
        key,
        title: t('today.hub.waiting.draft', { title }),
        detail: t('today.hub.waiting.draftBy', { time: clock(item.at) }),
        action: t('today.hub.waiting.reread'),
        href: `${activityHref()}?filter=mail&open=${id}`,
      };
    case 'approval':
      return {
        key,
        title,
        detail: t('today.hub.waiting.approval', { time: clock(item.at) }),
        action: t('today.hub.waiting.decide'),
        // The question itself, where it was asked.
        href: item.threadId ? threadHref(item.threadId) : approvalsHref(),
      };
    default:
      return {
        key,
        title,
        detail: t(asks ? 'today.hub.waiting.thread' : 'today.hub.waiting.working', {
          agent: agentOf(id),
        }),
        action: t(asks ? 'today.hub.waiting.answer' : 'today.hub.waiting.look'),
        href: threadHref(id),
      };
  }
}
