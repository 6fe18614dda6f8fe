import { CodePoints } from '@dovrane/engines/text/codePoints.ts';
import type { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import type {
  CommentAnchorRecord,
  CommentRecord as FileComment,
  SpanRecord,
} from '@dovrane/engines/document/records.ts';
import type { ImportedComment } from '#lib/bridge/wire/comments.ts';
import { importedThread } from '#lib/collab/importedThread.ts';
import { textAnchorOfSpan } from './textAnchors.ts';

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
    const [head] = news;
    if (!head) continue;
    ids.push(id);
    const blockId = span ? document.paraIdOf(span.startBlock, span.cell) : '';
    const key = `docx:${blockId}:${id}:${head.date || date}`;
    const anchor = span && textAnchorOfSpan(document, span);
    comments.push(...importedThread({ key, resolved, anchor }, news));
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
