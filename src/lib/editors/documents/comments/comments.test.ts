import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import type { SpanRecord } from '@dovrane/engines/document/records.ts';
import { documentOf } from '@dovrane/engines/document/samples/documentOf.ts';
import { startWriting } from '@dovrane/engines/document/writing/startWriting.ts';
import { beforeAll, expect, it } from 'vitest';
import type { CommentRecord } from '#lib/bridge/wire/comments.ts';
import { lackingIn } from '#lib/collab/importedThread.ts';
import { documentWithComments } from './documentWithComments.ts';
import { fileComments, fileCommentsForImport } from './fileComments.ts';
import { findQuote, textAnchorOfSpan } from './textAnchors.ts';
import { writeStoredComments } from './writeStoredComments.ts';

beforeAll(startTogether);

const run = (text: string) => `<w:r><w:t xml:space="preserve">${text}</w:t></w:r>`;
const p = (...content: string[]) => `<w:p>${content.join('')}</w:p>`;

function open(bytes: Uint8Array) {
  const document = CrdtEditor.fromDocx(bytes);
  document.startWriting(startWriting);
  return document;
}

function stored(id: string, more: Partial<CommentRecord>): CommentRecord {
  return {
    id,
    clientId: null,
    parentId: null,
    author: { id: 'ada', name: 'Ada' },
    fileAuthor: null,
    body: id,
    mentions: [],
    anchor: null,
    status: 'open',
    resolvedBy: null,
    resolvedAt: null,
    createdAt: '2027-01-01T10:00:00.000Z',
    updatedAt: null,
    canDelete: true,
    ...more,
  };
}

it('finds the quoted words again after the text before them grew', () => {
  const document = open(documentOf(p(run('é one, one')) + p(run('end'))));
  const anchor = textAnchorOfSpan(document, { startBlock: 0, lo: 8, endBlock: 0, hi: 11 });
  expect(anchor).toMatchObject({ quote: 'one', range: { occurrence: 1 } });
  document.insertText(0, 0, '😀 ');
  const span = { startBlock: 0, lo: 13, endBlock: 0, hi: 16 };
  expect(
    JSON.parse(document.cursorRangeJson(anchor?.range.start ?? '', anchor?.range.end ?? '')),
  ).toEqual(span);
  // In the saved file the paragraph has another name.
  expect(anchor && findQuote(open(document.toDocx('')), anchor)).toEqual(span);
});

it('finds the quoted words of a cell again, also under another name', () => {
  const cell = (text: string) => `<w:tc><w:tcPr/>${p(run(text))}</w:tc>`;
  const table = `<w:tbl><w:tblPr/><w:tblGrid/><w:tr>${cell('one')}${cell('é one, one')}</w:tr></w:tbl>`;
  const document = open(documentOf(p(run('two')) + table + p()));
  const span = { startBlock: 1, lo: 8, endBlock: 1, hi: 11, cell: { row: 0, col: 1 } };
  const anchor = textAnchorOfSpan(document, span);
  expect(anchor).toMatchObject({ quote: 'one', range: { occurrence: 1 } });
  expect(anchor && findQuote(document, anchor)).toEqual(span);
  const other = anchor && findQuote(document, { ...anchor, blockId: 'gone', quote: 'é one' });
  expect(other).toEqual({ ...span, lo: 0, hi: 6 });
});

it('writes what was said into the file, and takes nothing of it over again', () => {
  let bytes = documentOf(p(run('one two')));
  const span: SpanRecord = { startBlock: 0, lo: 4, endBlock: 0, hi: 7 };
  const anchor = textAnchorOfSpan(open(bytes), span);
  const comments = [
    stored('reply', { parentId: 'first', createdAt: '2027-01-01T11:00:00.000Z' }),
    stored('first', { anchor, status: 'resolved', fileAuthor: 'Bo' }),
    stored('deeper', { parentId: 'reply' }),
  ];
  for (let round = 0; round < 3; round += 1) {
    const document = open(bytes);
    writeStoredComments(document, comments, () => span);
    bytes = document.toDocx('');
  }
  const document = open(bytes);
  expect(fileComments(document)).toMatchObject([
    {
      comment: {
        author: 'Bo',
        storedId: 'first',
        resolved: true,
        replies: [{ storedId: 'reply' }],
      },
      span,
    },
  ]);
  expect(fileCommentsForImport(document)).toEqual({ comments: [], ids: [] });
});

it('takes over what others wrote in the file, once', () => {
  const comment = `<w:comment w:id="5" w:author="Bo" w:date="2027-01-01T09:30:00Z">${p(run('Why?'))}</w:comment>`;
  const mark = (name: string) => `<w:${name} w:id="5"/>`;
  const text = p(run('one '), mark('commentRangeStart'), run('two'), mark('commentRangeEnd'));
  const { comments, ids } = fileCommentsForImport(open(documentOf(text, { comments: comment })));
  expect(ids).toEqual([5]);
  expect(comments).toMatchObject([
    { author: 'Bo', body: 'Why?', anchor: { quote: 'two' }, replies: [] },
  ]);
  const known = stored('x', {
    fileAuthor: 'Bo',
    body: 'Why?',
    createdAt: '2027-01-01T09:30:00.700Z',
  });
  expect([lackingIn([], comments).length, lackingIn([known], comments).length]).toEqual([1, 0]);
});

it('puts what was said into a file that nobody has open, unless its own comments cannot be kept', async () => {
  const comment = `<w:comment w:id="5" w:author="Bo"><w:p>${run('Why?')}</w:p></w:comment>`;
  const old = documentOf(p(run('one two two')), { comments: comment });
  const anchor = textAnchorOfSpan(open(old), { startBlock: 0, lo: 8, endBlock: 0, hi: 11 });
  const storeThat = (takes: boolean) => {
    const state = {
      comments: [stored('first', { anchor })],
      pending: [],
      canComment: takes,
      loaded: true,
      stale: false,
      handOvers: new Map(),
    };
    return {
      state,
      async importFromFile(news: readonly { body: string }[]) {
        if (takes) state.comments.push(...news.map(({ body }) => stored('own', { body })));
        return takes;
      },
    };
  };
  expect(await documentWithComments(old, storeThat(false))).toBeNull();
  const bytes = await documentWithComments(old, storeThat(true));
  expect(bytes && fileComments(open(bytes))).toMatchObject([
    { comment: { storedId: 'first' }, span: { startBlock: 0, lo: 8, hi: 11 } },
    { comment: { storedId: 'own', text: 'Why?' } },
  ]);
});
