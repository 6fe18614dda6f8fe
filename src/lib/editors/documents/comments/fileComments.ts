import { CodePoints } from '@dovrane/engines/document/commands/codePoints.ts';
import type { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import type {
  CommentAnchorRecord,
  CommentRecord as FileComment,
  CommentReply,
  SpanRecord,
} from '@dovrane/engines/document/records.ts';
import {
  commentAuthorName,
  type CommentRecord,
  type ImportedComment,
} from '#lib/bridge/wire/comments.ts';
import { textAnchorOfSpan } from './textAnchors.ts';

/** The most that the service takes of each. */
const NAME = 200;
const BODY = 10_000;
const REPLIES = 200;

/** What a file says about itself, as the service takes it over, and the ids of those comments in the file. */
export function fileCommentsForImport(document: CrdtEditor): {
  comments: ImportedComment[];
  ids: number[];
} {
  const comments: ImportedComment[] = [];
  const ids: number[] = [];
  for (const { comment, span } of fileComments(document)) {
    const { id, date, resolved, replies, ...first } = comment;
    const said = [{ ...first, date }, ...replies].filter(({ text }) => text.trim() !== '');
    // What our own program wrote is known; others may have answered it since.
    const news = said.filter(({ storedId }) => storedId === undefined);
    const [head, ...answers] = news;
    if (!head) continue;
    ids.push(id);
    const blockId = span ? document.paraIdOf(span.startBlock, span.cell) : '';
    comments.push({
      key: `docx:${blockId}:${id}:${head.date || date}`.slice(0, NAME),
      ...wordsOf(head),
      resolved,
      anchor: span && textAnchorOfSpan(document, span),
      replies: answers.slice(0, REPLIES).map(wordsOf),
    });
  }
  return { comments, ids };
}

/** The comments of a file with what each of them is about. */
export function fileComments(
  document: CrdtEditor,
): { comment: FileComment; span: SpanRecord | null }[] {
  const found: FileComment[] = JSON.parse(document.commentsJson() || '[]');
  if (found.length === 0) return [];
  const anchors: CommentAnchorRecord[] = JSON.parse(document.commentAnchors() || '[]');
  const spans = new Map<number, SpanRecord>(anchors.map(({ id, ...span }) => [id, span]));
  for (let block = 0; spans.size < found.length && block < document.blockCount(); block += 1) {
    const ids: number[] = JSON.parse(document.blockCommentIds(block) || '[]');
    const hi = new CodePoints(document.paragraphText(block)).byteLength;
    for (const id of ids) {
      if (!spans.has(id)) spans.set(id, { startBlock: block, lo: 0, endBlock: block, hi });
    }
  }
  return found.map((comment) => ({ comment, span: spans.get(comment.id) ?? null }));
}

/** What the file says about those that our own program wrote: the surest way to find them again. */
export const placesInFile = (document: CrdtEditor): Map<string, SpanRecord> =>
  new Map(
    fileComments(document).flatMap(({ comment: { storedId }, span }) =>
      storedId && span ? [[storedId, span] as const] : [],
    ),
  );

const wordsOf = ({ author, date, text }: CommentReply) => ({
  author: author.trim().slice(0, NAME),
  createdAt: instantOf(date),
  body: text.trim().slice(0, BODY),
});

/** Files mostly write local times, without a zone. */
function instantOf(date: string): string {
  const time = new Date(date);
  return Number.isNaN(time.getTime()) ? new Date().toISOString() : time.toISOString();
}

/** Only what the store does not have: by author, text and time to the second. */
export function lackingIn(
  stored: readonly CommentRecord[],
  comments: readonly ImportedComment[],
): ImportedComment[] {
  const nameOf = (author: string, body: string, createdAt: string) =>
    [author, body, Math.floor(Date.parse(createdAt) / 1000)].join('\n');
  const known = new Set(
    stored.map((one) => nameOf(commentAuthorName(one), one.body, one.createdAt)),
  );
  return comments.filter(
    ({ author, body, createdAt }) => !known.has(nameOf(author, body, createdAt)),
  );
}
