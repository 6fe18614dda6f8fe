import { ROOT } from '../held/heldDeck.ts';
import { EDIT, newName, type DeckWriter } from '../writer.ts';
import type { Author } from './author.ts';
import { commentsInFile } from './fileComments.ts';

/** What people say about a slide. */
export interface CommentRecord {
  id: string;
  slide: number;
  /** A place on the slide, in EMU. */
  x: number;
  y: number;
  author: string;
  authorId: string;
  authorKind: string;
  /** ISO time. */
  date: string;
  text: string;
  mentions: unknown[];
  resolved: boolean;
  /** The id under which it is kept elsewhere; files name it by that. */
  storedId?: string;
  replies: Omit<CommentRecord, 'slide'>[];
}

/** Nodes with what was said here, and what became of all comments, each by its id. */
const COMMENTS = 'comments~';
const REPLIES = 'replies~';
const RESOLVED = 'resolved~';
const GONE = 'goneComments~';
const IMPORTED = 'imported';

interface Said extends Author, Pick<CommentRecord, 'storedId'> {
  date: string;
  text: string;
  mentions: unknown[];
}
interface Comment extends Said {
  key: string;
  x: number;
  y: number;
}
interface Reply extends Said {
  of: string;
}

function put({ changes }: DeckWriter, node: string, value: Comment | Reply): string {
  const id = newName().slice(1);
  changes.edit(EDIT, [], () => changes.set(node, id, JSON.stringify(value)));
  return id;
}

export const addComment = (
  writer: DeckWriter,
  comment: Omit<Comment, keyof Author>,
  author: Author,
): string =>
  comment.text.trim() === '' || writer.now.indexOf(comment.key) < 0
    ? ''
    : put(writer, COMMENTS, { ...comment, ...author });

export const addReply = (
  writer: DeckWriter,
  reply: Omit<Reply, keyof Author>,
  author: Author,
): string =>
  reply.text.trim() === '' || !commentsNow(writer).some(({ id }) => id === reply.of)
    ? ''
    : put(writer, REPLIES, { ...reply, ...author });

/** Takes over what another deck says about a slide, which has come as this one. They are to be kept elsewhere too. */
export function bringComments(
  writer: DeckWriter,
  comments: readonly CommentRecord[],
  key: string,
): void {
  if (comments.length === 0) return;
  for (const { x, y, resolved, replies, ...comment } of comments) {
    const id = put(writer, COMMENTS, { key, x, y, ...saidIn(comment) });
    if (resolved) setResolved(writer, id, true);
    for (const reply of replies) put(writer, REPLIES, { of: id, ...saidIn(reply) });
  }
  writer.changes.set(ROOT, IMPORTED, undefined);
}

const saidIn = (comment: Omit<CommentRecord, 'slide' | 'x' | 'y' | 'resolved' | 'replies'>) => {
  const { id, storedId = id, author: name, authorId, authorKind: kind } = comment;
  const { date, text, mentions } = comment;
  return { name, id: authorId, kind, date, text, mentions, storedId };
};

export function setResolved({ changes }: DeckWriter, id: string, resolved: boolean): void {
  changes.edit(EDIT, [], () => changes.set(RESOLVED, id, resolved));
}

export function deleteComment({ changes }: DeckWriter, id: string): void {
  changes.edit(EDIT, [], () => changes.set(GONE, id, true));
}

const parsed = <Held>(entries: Readonly<Record<string, unknown>>): [string, Held][] =>
  Object.entries(entries).flatMap(([id, value]) =>
    typeof value === 'string' ? [[id, JSON.parse(value) as Held] as [string, Held]] : [],
  );

/** The oldest first. Comments of a slide that is gone are not told. */
export function commentsNow({ changes, now, deck }: DeckWriter): CommentRecord[] {
  const [gone, resolved] = [changes.get(GONE), changes.get(RESOLVED)];
  const slides = now.slides();
  const inFile = slides.flatMap(({ key, part }, slide) =>
    now.isOfFile(key)
      ? commentsInFile(deck, key, part).map((comment) => ({ ...comment, slide }))
      : [],
  );
  const said = parsed<Comment>(changes.get(COMMENTS)).flatMap(([id, comment]) => {
    const slide = now.indexOf(comment.key);
    return slide < 0 ? [] : [{ ...recordOf(id, comment), slide, x: comment.x, y: comment.y }];
  });
  const replies = Map.groupBy(parsed<Reply>(changes.get(REPLIES)), ([, { of }]) => of);
  return [...inFile, ...said]
    .filter(({ id }) => gone[id] !== true)
    .map((comment) => {
      const added = (replies.get(comment.id) ?? []).map(([id, reply]) => recordOf(id, reply));
      const isResolved = resolved[comment.id];
      return {
        ...comment,
        resolved: typeof isResolved === 'boolean' ? isResolved : comment.resolved,
        replies: [...comment.replies, ...added].toSorted(byDate),
      };
    })
    .toSorted(byDate);
}

const byDate = (one: { date: string }, other: { date: string }) =>
  one.date < other.date ? -1 : Number(one.date > other.date);

const recordOf = (
  id: string,
  { name, kind, date, text, mentions, id: authorId, storedId }: Said,
) => ({
  ...(storedId !== undefined && { storedId }),
  id,
  x: 0,
  y: 0,
  author: name,
  authorId,
  authorKind: kind,
  date,
  text,
  mentions,
  resolved: false,
  replies: [],
});

/** Whether anybody has said, answered, resolved or removed something since the file was opened. */
export const hasOwnReview = ({ changes }: DeckWriter): boolean =>
  [COMMENTS, REPLIES, RESOLVED, GONE].some((node) => Object.keys(changes.get(node)).length > 0);

/** Notes that the comments of the file are also kept where people talk about the deck. */
export const isReviewImported = ({ changes }: DeckWriter): boolean =>
  changes.get(ROOT)[IMPORTED] === true;

export function markReviewImported({ changes }: DeckWriter): void {
  changes.edit('review', [ROOT], () => changes.set(ROOT, IMPORTED, true));
}
