import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import { commentAuthorName, type CommentRecord } from '#lib/bridge/wire/comments.ts';
import type { OutboxEntry } from './commentsOutbox.ts';

interface Said {
  id: string;
  /** Empty for nobody that is known. */
  author: string;
  /** The author is called so in an imported file. */
  fromFile: boolean;
  date: string;
  text: string;
  /** The names of the mentioned; empty for somebody who is gone. */
  mentions: readonly string[];
  /** The service has not taken it yet. */
  pending: boolean;
}

export interface ThreadEntry extends Said {
  /** Stays the same when the service takes the thread and gives it an id. */
  key: string;
  anchor: CommentAnchor | null;
  resolved: boolean;
  canDelete: boolean;
  replies: readonly Said[];
  /** The service will never take it. */
  refused?: OutboxEntry['refused'];
}

/**
 * What is said about something, oldest first, then what was written here and is not sent yet, under the
 * name of `me`.
 */
export function commentThreadsOf(
  comments: readonly CommentRecord[],
  unsent: readonly OutboxEntry[],
  me = '',
): ThreadEntry[] {
  const inOrder = comments.toSorted((a, b) => compare(a.createdAt, b.createdAt));
  const sent = new Set(comments.map(({ clientId }) => clientId));
  const waiting = unsent.filter(({ create }) => !sent.has(create.clientId));
  const replies = groupByKey(inOrder, ({ parentId }) => parentId);
  const waitingReplies = groupByKey(waiting, ({ create }) => create.parentId);
  return [
    ...inOrder
      .filter(({ parentId }) => parentId === null)
      .map((comment) => ({
        ...saidIn(comment),
        key: comment.clientId ?? comment.id,
        anchor: comment.anchor,
        resolved: comment.status === 'resolved',
        canDelete: comment.canDelete,
        replies: [
          ...(replies.get(comment.id) ?? []).map(saidIn),
          ...(waitingReplies.get(comment.id) ?? []).map((entry) => writtenIn(entry, me)),
        ],
      })),
    ...waiting
      .filter(({ create }) => create.parentId === undefined)
      .map((entry) => ({
        ...writtenIn(entry, me),
        key: entry.create.clientId,
        anchor: entry.create.anchor,
        resolved: false,
        canDelete: false,
        replies: [],
        ...(entry.refused && { refused: entry.refused }),
      })),
  ];
}

/** Leaves out what has no key. */
export function groupByKey<Item, Key>(
  items: readonly Item[],
  keyOf: (item: Item) => Key | null | undefined,
): Map<Key, Item[]> {
  const groups = new Map<Key, Item[]>();
  for (const item of items) {
    const key = keyOf(item);
    if (key === null || key === undefined) continue;
    const group = groups.get(key);
    if (group) group.push(item);
    else groups.set(key, [item]);
  }
  return groups;
}

function saidIn(comment: CommentRecord): Said {
  return {
    id: comment.id,
    author: commentAuthorName(comment),
    fromFile: comment.fileAuthor !== null,
    date: comment.createdAt,
    text: comment.body,
    mentions: comment.mentions.map(({ name }) => name ?? ''),
    pending: false,
  };
}

function writtenIn({ create, writtenAt, mentionNames = [] }: OutboxEntry, me: string): Said {
  return {
    id: create.clientId,
    author: me,
    fromFile: false,
    date: writtenAt,
    text: create.body,
    mentions: mentionNames,
    pending: true,
  };
}

/** ISO dates are in order as texts. */
const compare = (one: string, other: string) => (one < other ? -1 : Number(one > other));
