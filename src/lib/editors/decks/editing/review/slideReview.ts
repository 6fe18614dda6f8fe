import type { OpenDeck } from '@dovrane/engines/deck/edit/openDeck.ts';
import {
  addComment,
  addReply,
  commentsNow,
  deleteComment,
  setResolved,
} from '@dovrane/engines/deck/edit/review/comments.ts';
import { keyAt } from '@dovrane/engines/deck/edit/writer.ts';
import {
  commentAuthorName,
  type CommentRecord,
  type ImportedComment,
} from '#lib/bridge/wire/comments.ts';
import { importedThread, type SaidInFile } from '#lib/collab/importedThread.ts';

/** Something that a deck itself says about a slide. */
export interface DeckComment extends SaidInFile {
  /** Under which id it is known; a file that we wrote has that of the comments kept with the artefact. */
  id?: string;
  /** From 0. */
  slide: number;
  /** A place on it, in EMU. */
  x?: number;
  y?: number;
  resolved: boolean;
  replies: readonly (SaidInFile & { id?: string })[];
}

interface DeckReader {
  /** "" for none. */
  slideUidAt(slide: number): string;
  /** What it is about, in the words of the slide; "" for none. */
  commentContext(comment: DeckComment): string;
}

/** The comments of a deck, to be kept with the artefact. Those that say nothing are left out, with all answers. */
export const slideReviewImport = (
  comments: readonly DeckComment[],
  deck: DeckReader,
): ImportedComment[] =>
  comments.flatMap((comment) => {
    if (comment.text.trim() === '') return [];
    const { id = '', slide, resolved, replies } = comment;
    const [slideId, quote] = [deck.slideUidAt(slide), deck.commentContext(comment)];
    const anchor = slideId ? { type: 'slide' as const, slideId, ...(quote && { quote }) } : null;
    return importedThread({ key: id, resolved, anchor }, [comment, ...replies]);
  });

/** The comments of an artefact, for its deck. Those on no slide, or on one that is gone, come to the first. */
export function slideReviewFromStore(
  stored: readonly CommentRecord[],
  slideIndexOf: (slideId: string) => number,
): DeckComment[] {
  const sorted = stored.toSorted((one, other) => (one.createdAt < other.createdAt ? -1 : 1));
  const answers = Map.groupBy(sorted, ({ parentId }) => parentId);
  return (answers.get(null) ?? []).map((comment) => {
    const { id, anchor, status } = comment;
    const slide = anchor?.type === 'slide' ? slideIndexOf(anchor.slideId) : 0;
    return {
      ...wordsOf(comment),
      slide: Math.max(0, slide),
      resolved: status === 'resolved',
      replies: (answers.get(id) ?? []).map(wordsOf),
    };
  });
}

const wordsOf = (comment: CommentRecord) => ({
  id: comment.id,
  author: commentAuthorName(comment),
  date: comment.createdAt,
  text: comment.body,
});

/** Puts these comments in the place of those that the deck has. */
export function writeSlideReview(deck: OpenDeck, comments: readonly DeckComment[]): void {
  for (const { id } of commentsNow(deck)) deleteComment(deck, id);
  for (const { id: storedId, slide, author, date, text, resolved, replies } of comments) {
    const key = keyAt(deck, slide) ?? '';
    const said = { key, x: 0, y: 0, date, text, mentions: [], ...(storedId && { storedId }) };
    const id = addComment(deck, said, named(author));
    if (id === '') continue;
    if (resolved) setResolved(deck, id, true);
    for (const { id: storedId, author, date, text } of replies) {
      const reply = { of: id, date, text, mentions: [], ...(storedId && { storedId }) };
      addReply(deck, reply, named(author));
    }
  }
}

const named = (name: string) => ({ name, id: '', kind: '' });

/** What the deck itself says about its slides, under the ids by which files name it. */
export const commentsIn = (deck: OpenDeck): DeckComment[] =>
  commentsNow(deck).map(({ replies, ...comment }) => ({
    ...comment,
    id: comment.storedId ?? comment.id,
    replies: replies.map((reply) => ({ ...reply, id: reply.storedId ?? reply.id })),
  }));
