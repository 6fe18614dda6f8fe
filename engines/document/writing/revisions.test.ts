import { beforeAll, expect, it } from 'vitest';
import { startTogether } from '../../together/loroInNode.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import type { ListedRevision } from '../records.ts';
import { documentOf } from '../samples/documentOf.ts';
import { paragraph, run, writeIn, xmlIn } from '../samples/writeIn.ts';

beforeAll(startTogether);

const NOW = '2027-01-01T10:00:00.123Z';
const revisionsInText = (document: CrdtEditor): ListedRevision[] =>
  JSON.parse(document.revisionListJson());
const shown = (document: CrdtEditor) =>
  revisionsInText(document).map(({ kind, author, text }) => `${kind} ${author}: ${text}`);

it('what one person proposes is marked in the file, and another one accepts or rejects it', () => {
  const bytes = documentOf(paragraph(run('one two three')) + paragraph(run('four')));
  const { document, history } = writeIn(bytes);
  for (const [at, letter] of ['é', '😀', ' '].entries())
    document.trackInsert(0, 4 + at, letter, NOW);
  document.trackDelete(0, 7, 11, NOW);
  expect(document.paragraphText(0)).toBe('one é😀 two three');
  expect(shown(document)).toEqual(['ins Ada: é😀 ', 'del Ada: two ']);
  const saved = document.toDocx('');
  expect(xmlIn(saved)).toMatch(
    /<w:ins w:author="Ada" w:date="2027-01-01T10:00:00Z" w:id="1">.*?é😀 .*?<w:del [^>]*w:id="2">.*?<w:delText xml:space="preserve">two <\/w:delText>/,
  );

  const other = writeIn(saved, 'Bo').document;
  other.trackDelete(0, 4, 5, NOW);
  other.insertText(0, 8, '!');
  expect(shown(other)).toEqual(['ins Ada: é😀 ', 'del Bo: é', 'del Ada: t', 'del Ada: wo ']);
  const [added, , first] = revisionsInText(other);
  expect(other.resolveRevision(first?.id ?? '', true)).toBe(true);
  expect(other.resolveRevision(first?.id ?? '', true), 'it is no longer there').toBe(false);
  expect(other.resolveRevision(added?.id ?? '', false)).toBe(true);
  expect(other.paragraphText(0)).toBe('one !wo three');
  expect([other.resolveAllRevisions(false), other.paragraphText(0)]).toEqual([1, 'one !wo three']);
  expect(xmlIn(other.toDocx(''))).not.toMatch(/<w:(?:ins|del|delText)[ >]/);

  document.trackDelete(0, 5, 6, NOW);
  expect(document.paragraphText(0), 'her own letter just goes').toBe('one é two three');
  while (history.undo());
  expect(document.toDocx('')).toBe(bytes);
});

it('a paragraph that somebody added goes with its end, and the text around it keeps its look', () => {
  const end = (kind: string) =>
    `<w:pPr><w:rPr><w:${kind} w:id="1" w:author="Bo" w:date="2027-01-01T10:00:00Z"/></w:rPr></w:pPr>`;
  const added = (text: string) =>
    `<w:ins w:id="2" w:author="Bo" w:date="2027-01-01T10:00:00Z">${run(text)}</w:ins>`;
  const bytes = documentOf(
    paragraph(run('before')) +
      paragraph(end('ins'), added('new')) +
      paragraph(end('ins'), run('joins '), added('x')) +
      paragraph(run('after')),
  );
  const textsAfter = (accept: boolean) => {
    const { document } = writeIn(bytes);
    document.resolveAllRevisions(accept);
    const saved = CrdtEditor.fromDocx(document.toDocx(''));
    expect(shown(saved)).toEqual([]);
    return Array.from({ length: saved.blockCount() }, (_, block) => saved.paragraphText(block));
  };
  expect(textsAfter(true)).toEqual(['before', 'new', 'joins x', 'after']);
  expect(textsAfter(false)).toEqual(['before', 'joins after']);
});

it('proposes in cells too, and takes out fields whole', () => {
  const sign = (type: string) => `<w:r><w:fldChar w:fldCharType="${type}"/></w:r>`;
  const field = `${sign('begin')}<w:r><w:instrText>PAGE</w:instrText></w:r>${sign('separate')}${run('12')}${sign('end')}`;
  const cell = `<w:tc><w:tcPr/>${paragraph(run('a'))}${paragraph(run('b'))}</w:tc>`;
  const table = `<w:tbl><w:tblPr/><w:tblGrid/><w:tr>${cell}</w:tr></w:tbl>`;
  const { document } = writeIn(documentOf(table + paragraph(run('page '), field)));
  expect(document.trackInsertCell(0, 0, 0, 3, 'c', NOW)).toBe(true);
  expect(revisionsInText(document)).toMatchObject([{ text: 'c', row: 0, col: 0, lo: 3, hi: 4 }]);
  document.trackDelete(1, 0, 7, NOW);
  expect(xmlIn(document.toDocx(''))).toMatch(/<w:del .*<w:delInstrText[^>]*>PAGE<.*<\/w:del>/);
  document.resolveAllRevisions(true);
  expect([document.cellText(0, 0, 0), document.paragraphText(1)]).toEqual(['a\nbc', '']);
  expect(xmlIn(document.toDocx(''))).not.toContain('fldChar');
});
