import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { beforeAll, expect, it } from 'vitest';
import { crc32 } from '../../office/crc32.ts';
import { OfficePackage } from '../../office/officePackage.ts';
import { openDocument as openShared } from '../../together/document.ts';
import { openHistory } from '../../together/history.ts';
import { startTogether } from '../../together/loroInNode.ts';
import { chance } from '../../together/samples/chance.ts';
import { link } from '../../together/samples/linked.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import { openDocument } from '../openDocument.ts';
import type { SectionRecord } from '../records.ts';
import { documentOf } from '../samples/documentOf.ts';
import { DOCUMENT, heldDocument } from './heldDocument.ts';
import { startWriting } from './startWriting.ts';

beforeAll(startTogether);

const folder = join(import.meta.dirname, '../../office/samples');
const samples = readdirSync(folder).filter((name) => name.endsWith('.docx'));
const sample = (name: string) => new Uint8Array(readFileSync(join(folder, name)));

function write(bytes: Uint8Array) {
  const document = CrdtEditor.fromDocx(bytes);
  const changes = document.startWriting(startWriting);
  return { document, changes, history: openHistory(changes, 'edit', { pause: -1 }) };
}
const blocksOf = (document: CrdtEditor) =>
  Array.from({ length: document.blockCount() }, (_, block) => block);
const textsOf = (document: CrdtEditor) =>
  blocksOf(document).map((block) => document.paragraphText(block));
/** All that pages show of the body. */
const shownBy = (document: CrdtEditor) =>
  blocksOf(document).map((block) => [
    document.blockKind(block),
    document.tableGridJson(block),
    document.paragraphText(block),
    document.paragraphRunsJson(block),
    document.paragraphPropsJson(block),
    document.paragraphListJson(block),
    document.paragraphImagesJson(block),
    document.formFieldsJson(block),
  ]);
const textOf = (bytes: Uint8Array) => {
  const parts = new OfficePackage(bytes);
  const text = new TextDecoder().decode(parts.bytes(parts.related('officeDocument') ?? ''));
  // Some files are laid out for people; that says nothing.
  return text.replaceAll(/>\s+</g, '><');
};

const p = (text: string, properties = '') =>
  `<w:p><w:pPr>${properties}</w:pPr><w:r><w:t xml:space="preserve">${text}</w:t></w:r></w:p>`;

it.each(samples)('%s: a letter, a bold word, a new paragraph, and nothing else differs', (name) => {
  const bytes = sample(name);
  const { document, history } = write(bytes);
  expect(document.toDocx('')).toBe(bytes);
  const block = textsOf(document).findIndex((text) => text.trim().length > 3);
  if (block < 0) return;
  const old = textOf(bytes);
  /** What stands in the text in the place of what. */
  const difference = () => {
    const now = textOf(document.toDocx(''));
    let [start, end] = [0, 0];
    while (start < old.length && now[start] === old[start]) start += 1;
    while (end < old.length - start && now.at(-1 - end) === old.at(-1 - end)) end += 1;
    return [old.slice(start, old.length - end), now.slice(start, now.length - end)];
  };
  document.insertText(block, 2, 'é😀');
  expect(difference()).toEqual(['', 'é😀']);
  const [before, after] = [new OfficePackage(bytes), new OfficePackage(document.toDocx(''))];
  const main = before.related('officeDocument');
  for (const part of before.names) {
    if (part !== main) expect(after.bytes(part), part).toEqual(before.bytes(part));
  }
  document.applyFormat(block, 2, 4, 'bold', 'true');
  expect(difference().join()).not.toMatch(/<w:p[ >]/);
  document.splitBlock(block, 4);
  expect(
    difference()
      .join()
      .match(/<w:p[ >]/g),
  ).toHaveLength(1);
  while (history.undo());
  expect(document.toDocx('')).toBe(bytes);
});

it('whatever was done to real files, pages show what is saved, and undone the first bytes are back', () => {
  for (const [seed, name] of [...samples, ...samples, ...samples].entries()) {
    const bytes = sample(name);
    const { document, history } = write(bytes);
    const first = shownBy(document);
    const { below, pick } = chance(seed);
    const done: string[] = [name];
    const act = () => {
      const block = below(document.blockCount());
      const { length } = Array.from(document.paragraphText(block));
      const [from, to] = [below(length + 1), below(length + 1)].toSorted((a, b) => a - b);
      const [start, end] = [from ?? 0, to ?? 0];
      const acts = {
        insert: () => document.insertText(block, start, pick(['é😀', 'x', 'a\tb\nc'])),
        delete: () => document.deleteText(block, start, Math.min(9, end - start)),
        format: () => document.applyFormat(block, start, end, ...pick(FORMATS)),
        link: () => document.setLink(block, start, end, pick(['https://example.org/?a&b', ''])),
        split: () => document.splitBlock(block, pick([start, 0, length])),
        lines: () => document.splitBlock(block, pick([start, length]), ['é', '', 'x']),
        merge: () => document.mergeBlock(block),
        remove: () => document.deleteBlock(block),
        list: () => document.applyList(block, pick(['bullet', 'number', 'none'])),
        property: () => document.applyParaProp(block, ...pick(PROPERTIES)),
        undo: () => history.undo(),
        redo: () => history.redo(),
      };
      const [act, run] = pick(Object.entries(acts));
      done.push(`${act} ${block} ${start}-${end}: ${run()}`);
    };
    for (let move = 0; move < 20; move += 1) act();
    const saved = CrdtEditor.fromDocx(document.toDocx(''));
    expect(shownBy(document), done.join('\n')).toEqual(shownBy(saved));
    while (history.undo());
    expect(document.toDocx(''), done.join('\n')).toBe(bytes);
    expect(shownBy(document)).toEqual(first);
    document.free();
  }
});

it('whatever three people type, cut and join at once, all read the same and no letter is lost or doubled', () => {
  for (const [seed, name] of [...samples, ...samples].entries()) {
    const { below, pick } = chance(seed);
    const people = [0, 1, 2].map(() => write(sample(name)));
    const pass = link(...people.map(({ changes }) => changes));
    const sorted = (one: CrdtEditor) => [...textsOf(one).join('')].toSorted().join('');
    const first = sorted(CrdtEditor.fromDocx(sample(name)));
    let typed = '';
    for (let move = 0; move < 30; move += 1) {
      const { document } = pick(people);
      const block = below(document.blockCount());
      const at = below(Array.from(document.paragraphText(block)).length + 1);
      const letter = String.fromCharCode(0x4e00 + move);
      const does = below(3);
      if (does === 0) document.splitBlock(block, at, pick([[''], ['', '']]));
      else if (does === 1) document.mergeBlock(block);
      else if (document.insertText(block, at, letter)) typed += letter;
      if (below(3) === 0) pass();
    }
    pass();
    const [one, ...others] = people.map(({ document }) => document);
    if (!one) continue;
    expect(sorted(one), name).toBe(first + typed);
    for (const other of others) expect(shownBy(other)).toEqual(shownBy(one));
  }
});

it('fills the changes from a file as ever: two versions of this program may meet over it', () => {
  const { file, nodes } = heldDocument(openDocument(sample('60316.docx')).opened);
  const stretches = new Set([...nodes.holders()].map((id) => file.stretchOf(id)));
  const filled = [...stretches].map((stretch) => [stretch, stretch?.nodes.map(file.read)]);
  const sum = crc32(new TextEncoder().encode(JSON.stringify(filled)));
  // If it has changed, raise `rises` with it.
  expect([file.rises, sum]).toEqual([2, 1263171714]);
});

it('joins what two people did to one paragraph, and what both did is done once', () => {
  const bytes = documentOf(p('one two three four') + p('five'));
  const [ada, bo] = [write(bytes), write(bytes)];
  const pass = link(ada.changes, bo.changes);
  const texts = () => {
    pass();
    expect(textsOf(ada.document)).toEqual(textsOf(bo.document));
    return textsOf(ada.document);
  };
  ada.document.splitBlock(0, 4);
  bo.document.splitBlock(0, 8);
  bo.document.insertText(1, 0, 'and ');
  expect(texts()).toEqual(['one ', 'two ', 'and three four', 'five']);
  ada.document.mergeBlock(1);
  bo.document.mergeBlock(1);
  bo.document.insertText(0, 8, '& ');
  expect(texts()).toEqual(['one two & ', 'and three four', 'five']);
  ada.document.mergeBlock(2);
  bo.document.insertText(2, 4, ' six');
  expect(texts()).toEqual(['one two & ', 'and three fourfive six']);
  for (const { document } of [ada, bo]) document.deleteBlock(1);
  expect(texts()).toEqual(['one two & ']);
  ada.history.undo();
  expect(texts()).toEqual(['one two & ']);
  bo.history.undo();
  expect(texts()).toEqual(['one two & ', 'and three fourfive six']);

  const late = CrdtEditor.fromDocx(bytes);
  expect(textsOf(late)).toHaveLength(2);
  late.startWriting(startWriting, openShared(DOCUMENT, ada.changes.copy()));
  expect(textsOf(late)).toEqual(textsOf(ada.document));
  expect(late.toDocx('')).toEqual(ada.document.toDocx(''));
});

it('keeps what others write in a new paragraph whose making is taken back', () => {
  const bytes = documentOf(p('one') + p('two'));
  const [ada, bo] = [write(bytes), write(bytes)];
  const pass = link(ada.changes, bo.changes);
  ada.document.splitBlock(0, 3, ['a', 'b', 'c']);
  pass();
  bo.document.insertText(2, 1, '!');
  bo.document.splitBlock(3, 1, ['d']);
  pass();
  expect(textsOf(ada.document)).toEqual(['one', 'a', 'b!', 'c', 'd', 'two']);
  ada.history.undo();
  pass();
  expect(textsOf(ada.document)).toEqual(['one!', 'd', 'two']);
  ada.history.redo();
  pass();
  expect(textsOf(bo.document)).toEqual(['one', 'a', 'b!', 'c', 'd', 'two']);
  bo.history.undo();
  bo.history.undo();
  ada.history.undo();
  pass();
  for (const { document } of [ada, bo]) expect(document.toDocx('')).toBe(bytes);
});

it('puts lines and tables where people put them, however the text around is cut', () => {
  const { document } = write(documentOf(p('one two') + p('end')));
  const shown = () => textsOf(document).map((text, at) => text || document.blockKind(at));
  document.splitBlock(0, 7, ['new', 'last']);
  document.insertTable(0, 1, 1);
  document.splitBlock(0, 3, ['a', 'b', 'c']);
  expect(shown()).toEqual(['one', 'a', 'b', 'c two', 'table', 'new', 'last', 'end']);
  document.splitBlock(3, 5, ['before it']);
  document.splitBlock(2, 1, ['']);
  document.insertText(3, 0, 'b2');
  const all = ['one', 'a', 'b', 'b2', 'c two', 'before it', 'table', 'new', 'last', 'end'];
  expect(shown()).toEqual(all);
  expect(textsOf(CrdtEditor.fromDocx(document.toDocx('')))).toEqual(textsOf(document));
});

it('goes on in a new paragraph as the text before it looks, but not with its link', () => {
  const { document } = write(documentOf(p('one')));
  document.applyFormat(0, 0, 3, 'bold', 'true');
  document.splitBlock(0, 3, ['', '']);
  document.insertText(2, 0, 'two');
  document.setLink(2, 0, 3, 'https://example.org/');
  document.applyFormat(2, 0, 3, 'underline', 'true');
  document.splitBlock(2, 3);
  document.insertText(3, 0, 'three');
  const [run] = JSON.parse(document.paragraphRunsJson(3));
  expect(run).toMatchObject({ t: 'three', b: true });
  expect([run.u, run.href]).toEqual([undefined, undefined]);
});

it('cuts and joins headings and sections as people expect', () => {
  const styles = `<w:style w:type="paragraph" w:default="1" w:styleId="a"><w:name w:val="Normal"/></w:style>
    <w:style w:type="paragraph" w:styleId="b1"><w:name w:val="heading 1"/><w:next w:val="a"/></w:style>`;
  const section = (width: number) => `<w:sectPr><w:pgSz w:w="${width}"/></w:sectPr>`;
  const text = p('') + p('Title', '<w:pStyle w:val="b1"/>') + p('end', section(1500)) + p('next');
  const { document } = write(documentOf(text + section(3000), { styles }));
  const shown = () =>
    blocksOf(document).map((block) => {
      const { style } = JSON.parse(document.paragraphPropsJson(block));
      return `${style} ${document.paragraphText(block)}`;
    });
  const sections = () =>
    JSON.parse(document.sectionsJson()).map(({ from, w }: SectionRecord) => [from, w]);

  expect(document.mergeBlock(1), 'an empty paragraph leaves no trace').toBe(0);
  expect(shown()).toEqual(['Heading1 Title', 'Normal end', 'Normal next']);
  document.applyFormat(0, 0, 5, 'italic', 'true');
  document.splitBlock(0, 5);
  document.insertText(1, 0, 'text');
  expect(shown().slice(0, 2)).toEqual(['Heading1 Title', 'Normal text']);
  expect(JSON.parse(document.paragraphRunsJson(1))[0].i).toBe(false);
  document.splitBlock(2, 1);
  expect(sections()).toEqual([
    [0, 100],
    [4, 200],
  ]);
  expect([document.mergeBlock(3), document.deleteBlock(2)]).toEqual([1, true]);
  expect(shown()).toEqual(['Heading1 Title', 'Normal text', 'Normal next']);
  expect(sections()).toEqual([
    [0, 100],
    [2, 200],
  ]);
});

it('writes beside links, fields and forms, not into them', () => {
  const sign = (type: string) => `<w:r><w:fldChar w:fldCharType="${type}"/></w:r>`;
  const run = (text: string) => `<w:r><w:t xml:space="preserve">${text}</w:t></w:r>`;
  const form = `<w:sdt><w:sdtPr><w:id w:val="5"/><w:text/></w:sdtPr><w:sdtContent>${run('Bo')}</w:sdtContent></w:sdt>`;
  const { document } = write(
    documentOf(`${p('see here')}<w:p>${sign('begin')}<w:r><w:instrText>PAGE</w:instrText></w:r>
      ${sign('separate')}${run('12')}${sign('end')}</w:p><w:p>${run('Name: ')}${form}${run('.')}</w:p>`),
  );
  document.setLink(0, 4, 8, 'https://example.org/');
  document.applyFormat(0, 4, 8, 'underline', 'true');
  document.insertText(0, 8, ' now');
  expect(JSON.parse(document.paragraphRunsJson(0))).toMatchObject([
    { t: 'see ' },
    { t: 'here', u: true, href: 'https://example.org/' },
    { t: ' now' },
  ]);
  document.insertText(1, 2, 'b');
  document.insertText(1, 0, 'a');
  const text = textOf(document.toDocx(''));
  expect(text).toMatch(/<w:hyperlink r:id="\w+"><w:r>.*?here<.w:t><.w:r><.w:hyperlink>/);
  expect(text).toMatch(/>a<.*"begin".*>12<.*"end".*>b</);
  document.deleteText(1, 1, 2);
  expect([document.paragraphText(1), document.fieldsJson()]).toEqual(['ab', '[]']);

  const field = () => JSON.parse(document.formFieldsJson(2))[0];
  document.deleteText(2, 6, 2);
  expect(field()).toMatchObject({ from: 6, to: 6, placeholder: true });
  document.insertText(2, 6, 'Ada');
  expect([document.paragraphText(2), field()]).toMatchObject(['Name: Ada.', { from: 6, to: 9 }]);
  document.deleteText(2, 0, 10);
  expect(field()).toBeUndefined();
});

it('begins lists that count by themselves, or joins those beside them, in files without any', () => {
  const { document } = write(documentOf(['a', 'b', 'c', 'd', 'e'].map((text) => p(text)).join('')));
  for (const block of [0, 1, 3]) document.applyList(block, 'number');
  document.applyList(4, 'bullet');
  const markersIn = (one: CrdtEditor) =>
    blocksOf(one).map((block) => JSON.parse(one.paragraphListJson(block) || '{}').glyph);
  expect(markersIn(document)).toEqual(['1.', '2.', undefined, '1.', '•']);
  expect(markersIn(CrdtEditor.fromDocx(document.toDocx('')))).toEqual(markersIn(document));
});

it('writes in cells, and leaves none without a paragraph', () => {
  const cell = (text: string) => `<w:tc><w:tcPr/>${p(text)}</w:tc>`;
  const table = `<w:tbl><w:tblPr/><w:tblGrid/><w:tr>${cell('a')}${cell('b')}</w:tr></w:tbl>`;
  const { document } = write(documentOf(table + p('')));
  document.setCellScope(0, 0, 1);
  expect([document.splitBlock(0, 1), document.insertText(1, 0, 'c')]).toEqual([true, true]);
  expect([document.deleteBlock(0), document.deleteBlock(0)]).toEqual([true, false]);
  document.clearRenderScope();
  expect(document.cellText(0, 0, 1)).toBe('c');
  expect(document.deleteBlock(1), 'a text ends with a paragraph').toBe(false);
});

it('writes in the text of a cell as in one, over its paragraphs, but not over what is locked', () => {
  const locked = `<w:sdt><w:sdtPr><w:lock w:val="contentLocked"/></w:sdtPr><w:sdtContent>${p('d')}</w:sdtContent></w:sdt>`;
  const cell = `<w:tc><w:tcPr/>${p('one')}${p('two')}${p('three')}${locked}</w:tc>`;
  const { document } = write(
    documentOf(`<w:tbl><w:tblPr/><w:tblGrid/><w:tr>${cell}</w:tr></w:tbl>${p('')}`),
  );
  const text = () => document.cellText(0, 0, 0);
  expect(document.cellReplaceRange(0, 0, 0, 1, 9, 'é😀\nx\vy\nz')).toBe(true);
  expect(text()).toBe('oé😀\nx\vy\nzhree\nd');
  expect(document.cellSplitParagraph(0, 0, 0, 5)).toBe(true);
  expect(document.cellMergeParagraph(0, 0, 0, 3)).toBe(true);
  expect(text()).toBe('oé😀x\n\vy\nzhree\nd');
  expect(document.cellApplyFormat(0, 0, 0, 3, 10, 'bold', 'true')).toBe(true);
  expect(document.cellApplyParaProp(0, 0, 0, 'align', 'center', 9)).toBe(true);
  expect(document.cellApplyList(0, 0, 0, 'bullet', 9)).toBe(true);
  const shown = JSON.parse(document.cellParasJson(0, 0, 0));
  expect(shown).toMatchObject([
    { al: 'left', runs: [{ b: false }, { t: 'x', b: true }] },
    { al: 'left', fmt: -1 },
    { al: 'center', fmt: 5, runs: [{ t: 'zh', b: true }, { t: 'ree' }] },
    {},
  ]);
  expect(document.cellParagraphListJson(0, 0, 0, 9)).toContain('•');
  expect(document.cellApplyParaProp(0, 0, 0, 'align', 'right', 1, 5)).toBe(true);
  expect([0, 5, 9].map((at) => document.cellParagraphAlign(0, 0, 0, at))).toEqual([
    'right',
    'right',
    'center',
  ]);
  for (const refused of [
    document.cellDelete(0, 0, 0, 10, 5),
    document.cellMergeParagraph(0, 0, 0, 13),
    document.cellMergeParagraph(0, 0, 0, 1),
    document.cellInsert(0, 0, 0, 99, 'x'),
    document.cellInsert(0, 1, 0, 0, 'x'),
  ]) {
    expect(refused).toBe(false);
  }
  expect(text()).toBe('oé😀x\n\vy\nzhree\nd');
});

it('takes back at once what was done since the last checkpoint', () => {
  const { document } = write(documentOf(p('')));
  const steps = document.history();
  for (const [at, letter] of ['a', 'b'].entries()) document.insertText(0, at, letter);
  document.checkpoint();
  document.insertText(0, 2, 'c');
  expect([steps?.undo(), document.paragraphText(0)]).toEqual([true, 'ab']);
  expect([steps?.undo(), document.paragraphText(0)]).toEqual([true, '']);
});

const FORMATS: [string, string][] = [
  ['bold', 'true'],
  ['bold', 'false'],
  ['superscript', 'true'],
  ['fontSize', '16'],
  ['fill', 'c00000'],
  ['highlight', 'yellow'],
  ['fontFamily', 'Arial'],
];
const PROPERTIES: [string, string][] = [
  ['align', 'center'],
  ['indentLeft', '400'],
  ['firstLine', '-200'],
  ['style', 'Heading1'],
  ['listLevel', '1'],
];
