import { beforeAll, expect, it } from 'vitest';
import { startTogether } from '../../together/loroInNode.ts';
import { chance } from '../../together/samples/chance.ts';
import { link } from '../../together/samples/linked.ts';
import { CrdtEditor } from '../crdtEditor.ts';
import type { NoteRecord, TableRecord } from '../records.ts';
import { realFile, realFiles, writeIn } from '../samples/writeIn.ts';

// Random edits of every kind on files that other programs wrote.

beforeAll(startTogether);

/** All that pages show of the body, and what was proposed and noted there. */
const shownBy = (document: CrdtEditor) => [
  ...Array.from({ length: document.blockCount() }, (_, block) => [
    document.blockKind(block),
    document.tableGridJson(block),
    document.paragraphText(block),
    document.paragraphRunsJson(block),
    document.paragraphPropsJson(block),
    document.paragraphImagesJson(block),
    document.formFieldsJson(block),
  ]),
  document.revisionListJson(),
  // A new note has another id until it is saved.
  JSON.parse(document.footnotesJson()).map(({ number, block, off, text }: NoteRecord) =>
    [number, block, off, text].join(),
  ),
];

const NOW = '2027-01-01T10:00:00.123Z';

/** Does something, and tells what. */
function edit(document: CrdtEditor, { below, pick }: ReturnType<typeof chance>): string {
  const block = below(document.blockCount());
  const { length } = Array.from(document.paragraphText(block));
  const [start = 0, end = 0] = [below(length + 1), below(length + 1)].toSorted((a, b) => a - b);
  const letters = pick(['é😀', 'x']);
  const nameIn = (json: string): string =>
    pick(['', ...JSON.parse(json).map(({ id, key }: { id?: string; key?: string }) => id ?? key)]);
  const note = nameIn(document.footnotesJson());
  const revision = nameIn(document.revisionListJson());
  const field = nameIn(document.formFieldsJson(block));
  const table: Partial<TableRecord> = JSON.parse(document.tableGridJson(block) || '{}');
  const { r, ci } = pick<{ r: number; ci: number }>(table.cells ?? [{ r: 0, ci: 0 }]);
  const acts = {
    insert: () => document.insertText(block, start, letters),
    delete: () => document.deleteText(block, start, Math.min(9, end - start)),
    format: () => document.applyFormat(block, start, end, 'bold', 'true'),
    split: () => document.splitBlock(block, pick([start, 0, length])),
    lines: () => document.splitBlock(block, pick([start, length]), ['é', '', 'x']),
    merge: () => document.mergeBlock(block),
    table: () => document.insertTable(block, 1, 2),
    cell: () => document.cellInsert(block, r, ci, 0, letters),
    row: () => document.tableInsertRow(block, r, true),
    proposeLetters: () => document.trackInsert(block, start, letters, NOW),
    markDeleted: () => document.trackDelete(block, start, end, NOW),
    proposeInCell: () => document.trackInsertCell(block, r, ci, 0, letters, NOW),
    decide: () => document.resolveRevision(revision, pick([true, false])),
    decideAll: () => below(4) === 0 && document.resolveAllRevisions(pick([true, false])),
    note: () => document.insertFootnote(block, start) !== '',
    noteText: () => document.setFootnoteText(note, pick(['One', 'One 😀\nmore', ''])),
    noNote: () => document.deleteFootnote(note),
    fill: () => document.insertInField(block, field, 0, letters),
  };
  const [act, run] = pick(Object.entries(acts));
  return `${act} ${block} ${start}-${end}: ${run()}`;
}

it('whatever was done, pages show what is saved, and undone the first bytes are back', () => {
  for (const [seed, name] of [...realFiles, ...realFiles, ...realFiles].entries()) {
    const bytes = realFile(name);
    const { document, history } = writeIn(bytes);
    const first = shownBy(document);
    const random = chance(seed);
    const done = [name];
    for (let move = 0; move < 20; move += 1) {
      const way = random.below(8);
      if (way > 1) done.push(edit(document, random));
      else done.push(way === 0 ? `undo ${history.undo()}` : `redo ${history.redo()}`);
    }
    const saved = CrdtEditor.fromDocx(document.toDocx(''));
    expect(shownBy(document), done.join('\n')).toEqual(shownBy(saved));
    while (history.undo());
    expect(document.toDocx(''), done.join('\n')).toBe(bytes);
    expect(shownBy(document)).toEqual(first);
    document.free();
  }
});

it('whatever three people do at once, all end with the same file', () => {
  for (const [seed, name] of [...realFiles, ...realFiles].entries()) {
    const people = ['Ada', 'Bo', 'Cy'].map((writer) => writeIn(realFile(name), writer));
    const pass = link(...people.map(({ changes }) => changes));
    const random = chance(seed);
    const done = [name];
    for (let move = 0; move < 30; move += 1) {
      done.push(edit(random.pick(people).document, random));
      if (random.below(3) === 0) pass();
    }
    pass();
    const [first, ...others] = people.map(({ document }) => [
      shownBy(document),
      document.toDocx(''),
    ]);
    for (const other of others) expect(other, done.join('\n')).toEqual(first);
    for (const { document } of people) document.free();
  }
});
