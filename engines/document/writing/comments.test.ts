import { beforeAll, expect, it } from 'vitest';
import { startTogether } from '../../together/loroInNode.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import type { CommentRecord, SpanRecord } from '../records.ts';
import { documentOf } from '../samples/documentOf.ts';
import { paragraph, realFile, run, writeIn, xmlIn } from '../samples/writeIn.ts';
import { readDvo } from './dvo.ts';
import { startWriting } from './startWriting.ts';

beforeAll(startTogether);

const NOW = '2027-01-01T10:00:00.123Z';
const commentsIn = (document: CrdtEditor): CommentRecord[] => JSON.parse(document.commentsJson());

/** As whoever saves does: all that the file holds goes, and what is known comes. */
function replaceComments(document: CrdtEditor, { startBlock, lo, endBlock, hi }: SpanRecord) {
  for (const { id } of commentsIn(document)) document.deleteComment(id);
  document.addComment(startBlock, 1, 'Ada', NOW, 'Is this\nright?', '[]', 'first');
  document.setCommentAnchor(1, startBlock, lo, endBlock, hi);
  document.setCommentResolved(1, true);
  document.addReply(1, 2, 'Bo', NOW, 'Yes & no', '[]', 'second');
  document.addComment(0, 3, 'Cy', NOW, 'All of it', '[]', 'third');
}

it('comments are there once, in place and under their names, however often the file is saved', () => {
  const old = `<w:comment w:id="5" w:author="Bo"><w:p><w:r><w:t>old</w:t></w:r></w:p></w:comment>`;
  const mark = (name: string) => `<w:${name} w:id="5"/>`;
  let bytes = documentOf(
    mark('commentRangeStart') +
      paragraph(run('one '), run('two', '<w:b/>'), run(' three')) +
      paragraph(run('four'), mark('commentRangeEnd'), `<w:r>${mark('commentReference')}</w:r>`),
    { comments: old },
  );
  for (const round of [0, 1, 2]) {
    const { document } = writeIn(bytes);
    document.insertText(0, 0, 'é');
    const lo = 4 + 2 * (round + 1);
    const span = { startBlock: 0, lo, endBlock: 1, hi: 2 };
    replaceComments(document, span);
    bytes = document.toDocx('');
    const saved = writeIn(bytes).document;
    expect(commentsIn(saved)).toMatchObject([
      {
        author: 'Ada',
        text: 'Is this\nright?',
        resolved: true,
        storedId: 'first',
        replies: [{ author: 'Bo', text: 'Yes & no', storedId: 'second' }],
      },
      { author: 'Cy', text: 'All of it', resolved: false, storedId: 'third' },
    ]);
    expect(JSON.parse(saved.commentAnchors())[0]).toEqual({ id: 1, ...span });
    replaceComments(saved, span);
    expect(saved.toDocx(''), 'nothing new, nothing written').toBe(bytes);
  }
  expect(xmlIn(bytes).match(/commentReference/g)).toHaveLength(3);
  const { document } = writeIn(bytes);
  for (const { id } of commentsIn(document)) document.deleteComment(id);
  expect(xmlIn(document.toDocx(''))).not.toContain('comment');
});

it('a comment within a table, which nothing else can name, keeps its place', () => {
  const mark = (name: string) => `<w:${name} w:id="5"/>`;
  const words = [run('a '), mark('commentRangeStart'), run('word'), mark('commentRangeEnd')];
  const cell = `<w:tc><w:tcPr/>${paragraph(run('x'))}${paragraph(...words, `<w:r>${mark('commentReference')}</w:r>`)}</w:tc>`;
  const comment = `<w:comment w:id="5" w:author="Bo" w:date="${NOW.slice(0, 19)}Z"><w:p><w:r><w:t>here</w:t></w:r></w:p></w:comment>`;
  const { document } = writeIn(
    documentOf(`<w:tbl><w:tblPr/><w:tblGrid/><w:tr>${cell}</w:tr></w:tbl>${paragraph()}`, {
      comments: comment,
    }),
  );
  for (const letter of ['é', '😀']) {
    for (const { id } of commentsIn(document)) document.deleteComment(id);
    document.addComment(0, 1, 'Bo', NOW, 'here', '[]', 'first');
    document.cellInsert(0, 0, 0, 2, letter);
    expect(xmlIn(document.toDocx(''))).toMatch(
      /RangeStart w:id="1"\/><w:r>.{0,60}>word<.{0,20}<w:commentRangeEnd/,
    );
  }
});

it('a passage within a cell is found again while people write around it, and by its file', () => {
  const cell = (...text: string[]) =>
    `<w:tc><w:tcPr/>${text.map((one) => paragraph(run(one))).join('')}</w:tc>`;
  const rows = `<w:tr>${cell('a')}${cell('é one', 'two 😀 three')}</w:tr>`;
  const bytes = documentOf(`<w:tbl><w:tblPr/><w:tblGrid/>${rows}</w:tbl>${paragraph()}`);
  const { document } = writeIn(bytes);
  const at = { row: 0, col: 1 };
  const [lo, hi] = [document.rangeStartCursor(0, 7, at), document.rangeEndCursor(0, 15, at)];
  const found = (): SpanRecord => JSON.parse(document.cursorRangeJson(lo, hi));
  expect(found()).toEqual({ startBlock: 0, lo: 7, endBlock: 0, hi: 15, cell: at });
  expect(document.paraIdOf(0, at)).toMatch(/^[0-7][\dA-F]{7}$/);
  document.cellInsert(0, 0, 1, 0, 'so\n');
  document.tableInsertRow(0, 0, false);
  document.splitBlock(1, 0);
  const span = { startBlock: 0, lo: 10, endBlock: 0, hi: 18, cell: { row: 1, col: 1 } };
  expect(found()).toEqual(span);
  document.addComment(0, 1, 'Ada', NOW, 'Two?', '[]', 'first');
  document.setCommentAnchor(1, 0, 10, 0, 18, span.cell);
  const saved = document.toDocx('');
  expect(xmlIn(saved)).toMatch(
    /RangeStart w:id="1"\/><w:r>[^😀]{0,60}>two 😀<.{0,20}<w:commentRangeEnd/u,
  );
  for (const one of [document, CrdtEditor.fromDocx(saved)]) {
    expect(JSON.parse(one.commentAnchors())).toEqual([{ id: 1, ...span }]);
  }
  document.tableDeleteRow(0, 1);
  expect(document.cursorRangeJson(lo, hi)).toBe('');
});

it('a passage is found again while people write around it, also by whoever opens the changes later', async () => {
  const { document } = writeIn(documentOf(paragraph(run('one twö😀 three')) + paragraph(run('x'))));
  const [start, end] = [document.rangeStartCursor(0, 4), document.rangeEndCursor(0, 12)];
  const found = (one = document) => {
    const json = one.cursorRangeJson(start, end);
    if (!json) return undefined;
    const { startBlock, lo, hi }: SpanRecord = JSON.parse(json);
    const bytes = new TextEncoder().encode(one.paragraphText(startBlock)).slice(lo, hi);
    return `${startBlock}: ${new TextDecoder().decode(bytes)}`;
  };
  expect(found()).toBe('0: twö😀');
  document.insertText(0, 0, 'é');
  document.splitBlock(0, 5);
  document.insertText(1, 2, '-');
  expect(found()).toBe('1: tw-ö😀');
  document.deleteText(1, 0, 1);
  expect(found(), 'without its first letter').toBe('1: w-ö😀');

  const later = CrdtEditor.fromDvo(
    (await document.toDvo()) ?? new Uint8Array(),
    readDvo,
    startWriting,
  );
  expect(later.toDocx('')).toEqual(document.toDocx(''));
  expect(found(later)).toBe('1: w-ö😀');
  const other = writeIn(realFile('delins.docx')).document;
  expect([found(other), found(CrdtEditor.fromDocx(realFile('delins.docx')))]).toEqual([
    undefined,
    undefined,
  ]);
  document.deleteText(1, 0, 4);
  expect(found()).toBeUndefined();
  expect(() => CrdtEditor.fromDvo(realFile('delins.docx'), readDvo, startWriting)).toThrow(
    'damaged',
  );
});
