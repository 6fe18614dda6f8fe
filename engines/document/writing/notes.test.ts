import { beforeAll, expect, it } from 'vitest';
import { startTogether } from '../../together/loroInNode.ts';
import { link } from '../../together/samples/linked.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import type { NoteRecord } from '../records.ts';
import { documentOf } from '../samples/documentOf.ts';
import { paragraph, run, writeIn, xmlIn } from '../samples/writeIn.ts';
import { readDvo } from './dvo.ts';
import { startWriting } from './startWriting.ts';

beforeAll(startTogether);

const shown = (document: CrdtEditor) =>
  (JSON.parse(document.footnotesJson()) as NoteRecord[]).map(
    ({ number, block, off, text }) => `${number} at ${block}:${off}: ${text}`,
  );
const idOf = (document: CrdtEditor, number: number) =>
  (JSON.parse(document.footnotesJson()) as NoteRecord[])[number - 1]?.id ?? '';

it('begins footnotes in files without any; who wrote one goes on behind its number', () => {
  const bytes = documentOf(paragraph(run('one two')) + paragraph(run('end')));
  const { document, history } = writeIn(bytes);
  const last = document.insertFootnote(1, 3);
  document.insertText(1, 3, '.');
  const first = document.insertFootnote(0, 3);
  expect(document.setFootnoteText(first, 'Once\nmore')).toBe(true);
  expect(document.setFootnoteText(last, 'At the énd')).toBe(true);
  const all = ['1 at 0:3: Once\nmore', '2 at 1:3: At the énd'];
  expect(shown(document)).toEqual(all);
  const saved = document.toDocx('');
  expect(shown(CrdtEditor.fromDocx(saved))).toEqual(all);
  expect(xmlIn(saved)).toMatch(/end<.*<w:footnoteReference w:id="2"\/><\/w:r><w:r>.*>\.</);
  expect(document.deleteFootnote(first)).toBe(true);
  expect(shown(document)).toEqual(['1 at 1:3: At the énd']);
  while (history.undo());
  expect(document.toDocx('')).toBe(bytes);
});

it('two people change one note at once; what is no longer referred to leaves the file', () => {
  const reference = (id: number) => `<w:r><w:footnoteReference w:id="${id}"/></w:r>`;
  const note = (id: number, ...runs: string[]) =>
    `<w:footnote w:id="${id}">${paragraph('<w:r><w:footnoteRef/></w:r>', ...runs)}</w:footnote>`;
  const bytes = documentOf(paragraph(run('one'), reference(3), run(' two'), reference(4)), {
    footnotes: note(3, run(' See '), run('there', '<w:b/>')) + note(4, run(' Secret')),
  });
  const [ada, bo] = [writeIn(bytes), writeIn(bytes, 'Bo')];
  const pass = link(ada.changes, bo.changes);
  ada.document.setFootnoteText(idOf(ada.document, 1), 'See there!');
  bo.document.setFootnoteText(idOf(bo.document, 1), 'Do see there');
  bo.document.deleteText(0, 3, 4);
  bo.document.deleteFootnote(idOf(bo.document, 2));
  pass();
  for (const { document } of [ada, bo])
    expect(shown(document)).toEqual(['1 at 0:3: Do see there!']);
  const notes = xmlIn(ada.document.toDocx(''), 'footnotes');
  expect(notes).toMatch(/<w:b\/><\/w:rPr><w:t[^>]*>there!</);
  expect(notes).not.toContain('Secret');
});

it('new notes and headers are in the file, also when that is made of the stored changes', async () => {
  const { document } = writeIn(documentOf(paragraph(run('one'))));
  document.setFootnoteText(document.insertFootnote(0, 3), 'See there');
  document.editSectionHeaderFooterText(0, false, 0, 0, 0, 0, 'Ada');
  const stored = (await document.toDvo()) ?? new Uint8Array();
  const later = CrdtEditor.fromDvo(stored, readDvo, startWriting);
  const saved = CrdtEditor.fromDocx(later.toDocx(''));
  expect(shown(saved)).toEqual(['1 at 0:3: See there']);
  expect(saved.sectionHeaderFooterText(0, false, 0)).toBe('Ada');
});
