import type { CellNote, WorkbookComment } from '@dovrane/engines/sheets/comments/records.ts';
import type { Workbook } from '@dovrane/engines/sheets/records.ts';
import { placeOfRef } from '@dovrane/engines/sheets/references.ts';
import {
  commentAuthorName,
  type CommentRecord,
  type ImportedComment,
} from '#lib/bridge/wire/comments.ts';
import { formulaBarText } from '../cellPlaces.ts';

/** Every answer that says something names the comment that it answers. */
export function commentsAreThreaded(comments: readonly WorkbookComment[]): boolean {
  const heads = new Set(comments.flatMap(({ id, parentId }) => (parentId ? [] : (id ?? []))));
  return comments.every(({ parentId, text }) => !parentId || !text.trim() || heads.has(parentId));
}

/** The longest that the service takes. */
const [BODY, NAME, QUOTE, KEY, REPLIES] = [10_000, 200, 2000, 200, 200];

/** What a file says about its cells, as threads to be taken over. Texts are cut where nobody could store them. */
export function workbookCommentThreads(
  comments: readonly WorkbookComment[],
  book: Workbook,
  now: () => string = clock(),
): ImportedComment[] {
  const answers = Map.groupBy(
    comments.filter(({ parentId, text }) => parentId && text.trim()),
    ({ parentId }) => parentId,
  );
  const words = ({ author, date, text }: WorkbookComment) => ({
    author: author.trim().slice(0, NAME),
    createdAt: date ?? now(),
    body: text.trim().slice(0, BODY),
  });
  return comments.flatMap((comment): ImportedComment[] => {
    const { id, parentId, sheet, ref, resolved } = comment;
    if (parentId) return [];
    const replies = (id === undefined ? undefined : answers.get(id)) ?? [];
    const [head, ...following] = comment.text.trim() ? [comment, ...replies] : replies;
    if (!head) return [];
    const cell = book.sheets.find(({ name }) => name === sheet)?.cells.get(ref);
    const quote = formulaBarText(cell).slice(0, QUOTE);
    const isPlace = sheet !== '' && sheet.length <= NAME && placeOfRef(ref) !== undefined;
    return [
      {
        key: (id ?? `${sheet}\0${ref}`).slice(0, KEY),
        ...words(head),
        resolved,
        anchor: isPlace ? { type: 'cell', sheet, ref, ...(quote && { quote }) } : null,
        replies: following.slice(0, REPLIES).map(words),
      },
    ];
  });
}

/** Comments without a date keep the order of their file: each is a moment later than the one before. */
function clock(): () => string {
  let at = Date.now();
  return () => new Date((at += 1)).toISOString();
}

/** One note a cell: what was said there, from the oldest on. */
export function cellNotesOf(
  comments: readonly CommentRecord[],
  sheets: readonly string[],
): CellNote[] {
  const [first] = sheets;
  if (first === undefined) return [];
  const sorted = comments.toSorted((one, other) => (one.createdAt < other.createdAt ? -1 : 1));
  const answers = Map.groupBy(sorted, ({ parentId }) => parentId);
  const notes = new Map<string, CellNote>();
  for (const comment of answers.get(null) ?? []) {
    const { anchor, body } = comment;
    const isThere = anchor?.type === 'cell' && sheets.includes(anchor.sheet);
    const { sheet, ref } = isThere ? anchor : { sheet: first, ref: 'A1' };
    const said = (one: CommentRecord) => `${commentAuthorName(one)}: ${one.body}`;
    const lines = (answers.get(comment.id) ?? []).map(said);
    const key = `${sheet}\0${ref}`;
    const before = notes.get(key);
    const text = [before ? `${before.text}\n${said(comment)}` : body, ...lines].join('\n');
    notes.set(key, { sheet, ref, author: before?.author ?? commentAuthorName(comment), text });
  }
  return [...notes.values()];
}
