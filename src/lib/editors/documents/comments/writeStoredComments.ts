import type { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import type {
  CommentRecord as FileComment,
  SpanRecord,
} from '@dovrane/engines/document/records.ts';
import type { CommentAnchor } from '#lib/bridge/wire/anchors.ts';
import { commentAuthorName, type CommentRecord } from '#lib/bridge/wire/comments.ts';

/** Puts what people have said in the place of the comments that the file holds; it goes into the file with the next save. */
export function writeStoredComments(
  document: CrdtEditor,
  comments: readonly CommentRecord[],
  spanOf: (anchor: CommentAnchor) => SpanRecord | null,
): void {
  const old: FileComment[] = JSON.parse(document.commentsJson() || '[]');
  for (const { id } of old) document.deleteComment(id);
  const sorted = comments.toSorted((one, other) => (one.createdAt < other.createdAt ? -1 : 1));
  const numbers = new Map<string, number>();
  let last = 0;
  for (const comment of sorted.filter(({ parentId }) => parentId === null)) {
    const { id, anchor, body, createdAt, status } = comment;
    const span = anchor && spanOf(anchor);
    const number = (last += 1);
    const author = commentAuthorName(comment);
    const block = span?.startBlock ?? 0;
    if (!document.addComment(block, number, author, createdAt, body, '[]', id)) continue;
    if (span) {
      const { startBlock, lo, endBlock, hi, cell } = span;
      document.setCommentAnchor(number, startBlock, lo, endBlock, hi, cell);
    }
    if (status === 'resolved') document.setCommentResolved(number, true);
    numbers.set(id, number);
  }
  for (const comment of sorted) {
    const parent = numbers.get(comment.parentId ?? '');
    if (parent === undefined) continue;
    const author = commentAuthorName(comment);
    const { id, body, createdAt } = comment;
    document.addReply(parent, (last += 1), author, createdAt, body, '[]', id);
  }
}
