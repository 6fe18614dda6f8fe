import { globSync, readFileSync } from 'node:fs';
import { getSchema } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { EditorState, type Transaction } from '@tiptap/pm/state';
import { expect, test } from 'vitest';
import { joinSides } from './joinSides.ts';
import { markdownNodes } from './nodes.ts';
import { markdownReader } from './readMarkdown.ts';
import { readSource, textOf } from './sourceText.ts';
import { writeSource } from './writeSource.ts';

const schema = getSchema(markdownNodes());
const read = markdownReader(schema);
const docOf = (text: string) =>
  schema.topNodeType.create(
    null,
    readSource(text, read).blocks.map(({ node }) => node),
  );

/** What becomes of a text when its document is changed. */
function edit(text: string, change: (state: EditorState) => Transaction): string {
  const known = readSource(text, read);
  const doc = schema.topNodeType.createAndFill(
    null,
    known.blocks.map(({ node }) => node),
  );
  const state = EditorState.create({ schema, ...(doc && { doc }) });
  return textOf(writeSource(state.apply(change(state)).doc, known, read));
}

/** Where a word ends in the document. */
function endOf(word: string, doc: Node): number {
  let place = -1;
  doc.descendants((node, at) => {
    const found = node.text?.indexOf(word) ?? -1;
    if (place < 0 && found >= 0) place = at + found + word.length;
  });
  if (place < 0) throw new Error(`"${word}" stands nowhere`);
  return place;
}

const typed = (after: string, words: string) => (state: EditorState) =>
  state.tr.insertText(words, endOf(after, state.doc));

test('every text that npm has installed comes back as it was, also when a word was typed and taken back', () => {
  const decoder = new TextDecoder('utf-8', { ignoreBOM: true });
  const files = globSync('node_modules/**/*.{md,markdown}');
  expect(files.length).toBeGreaterThan(300);
  for (const file of files) {
    const text = decoder.decode(readFileSync(file));
    const same = edit(text, ({ tr, doc }) => {
      // Some hold a picture and no words.
      const place = doc.textContent && endOf('', doc);
      return place ? tr.insertText('word ', place).delete(place, place + 5) : tr;
    });
    expect(same === text, file).toBe(true);
  }
});

test.each([
  [
    'a line end and a mark of another system',
    '\uFEFF# A\r\n\r\n* b\r\n',
    'b',
    ' c',
    '\uFEFF# A\r\n\r\n* b c\r\n',
  ],
  ['what stands before the text', '---\na: 1\n---\n\nb\n', 'b', ' c', '---\na: 1\n---\n\nb c\n'],
  ['a last line without an end', 'a\n\nb', 'b', 'c', 'a\n\nbc'],
  [
    'definitions, and links by them',
    'See [a][], [b].\n\n[a]: /a\n[b]: /b\n',
    'See',
    ' me',
    'See me [a][], [b].\n\n[a]: /a\n[b]: /b\n',
  ],
  ['signs that mean the same', '__a__ _b_ c\\_d\n===\n', 'c_d', ' e', '__a__ _b_ c\\_d e\n===\n'],
  [
    'the widths of a table',
    '| a    | b |\n|:-----|--:|\n| c \\| | d |\n| e    | f |\n',
    'd',
    'x',
    '| a    | b |\n|:-----|--:|\n| c \\| | dx |\n| e    | f |\n',
  ],
  ['a break in a cell', '| a<br>b |\n|---|\n', 'b', 'c', '| a<br>bc |\n|---|\n'],
  ['the numbers of a list', '1. a\n1. b\n   more\n', 'a', 'x', '1. ax\n1. b\n   more\n'],
  ['tags among the words', 'a <b>bold</b> &lt;i&gt;\n', 'a', 'x', 'ax <b>bold</b> &lt;i&gt;\n'],
  ['a picture that is a link', '[![a](b.png)](/c) d\n', 'd', 'e', '[![a](b.png)](/c) de\n'],
  ['code that is a link', 'see [`a`](/b) c\n', 'c', 'd', 'see [`a`](/b) cd\n'],
])('a word that is typed leaves %s', (_, text, after, words, changed) => {
  expect(edit(text, typed(after, words))).toBe(changed);
});

const insert = (after: string, markdown: string) => (state: EditorState) =>
  state.tr.insert(endOf(after, state.doc) + 1, docOf(markdown).content);

test.each<[string, string, (state: EditorState) => Transaction, string]>([
  [
    'signs stay words',
    'a\n',
    typed('a', ' *b* [c] &amp; <d@e.f>'),
    'a \\*b\\* \\[c\\] \\&amp; \\<d@e.f>\n',
  ],
  ['a bar stays in its cell', '| a |\n|---|\n', typed('a', ' | b'), '| a \\| b |\n|---|\n'],
  [
    'the place of a cell that is gone stays',
    '| a | b |\n|---|---|\n| c | d |\n',
    ({ tr, doc }) => tr.delete(endOf('d', doc) - 3, endOf('d', doc) + 2),
    '| a | b |\n|---|---|\n| c |  |\n',
  ],
  [
    'a line that would begin a list stays one of the paragraph',
    'a\nb\n',
    ({ tr, doc }) => tr.insertText('- ', endOf('b', doc) - 1),
    'a\n\\- b\n',
  ],
  [
    'a task is ticked',
    '* [ ] a\n* b\n* [ ]  c\n',
    ({ tr, doc }) => tr.setNodeMarkup(endOf('c', doc) - 3, null, { checked: true }),
    '* [ ] a\n* b\n* [x]  c\n',
  ],
  ['a picture stands on its own', 'a\nb\n', insert('b', '![c](d.png)'), 'a\nb\n\n![c](d.png)\n'],
  ['two lists stay two', '- a\n\nb\n', insert('b', '- c\n\n* d'), '- a\n\nb\n\n- c\n\n* d\n'],
  [
    'a block goes, and what was defined beside it stays',
    'a\n\n[d]: /d\n\nb\n\nc [d]\n',
    ({ tr, doc }) => tr.delete(endOf('b', doc) - 2, endOf('b', doc) + 1),
    'a\n\n[d]: /d\n\nc [d]\n',
  ],
  ['an empty line is none', 'a\n\nb\n', ({ tr }) => tr.insert(3, docOf('').content), 'a\n\nb\n'],
  [
    'a mark between a letter and a sign goes without the sign',
    'ab:c\n',
    ({ tr, doc }) => tr.addMark(endOf('a', doc), endOf(':', doc), schema.mark('bold')),
    'a**b**:c\n',
  ],
])('%s', (_, text, change, changed) => {
  expect(edit(text, change)).toBe(changed);
});

test.each([
  {
    what: 'each changes its own',
    base: 'a\n\nb\n\nc\n',
    mine: 'a1\n\nb\n\nc\n',
    theirs: 'a\n\nb\n\nc2\n\nd\n',
    joined: 'a1\n\nb\n\nc2\n\nd\n',
  },
  {
    what: 'one list',
    base: '- [ ] a\n- [ ] b\n',
    mine: '- [x] a\n- [ ] b\n- [ ] mine\n',
    theirs: '- [ ] a\n- [x] b\n',
    joined: '- [x] a\n- [x] b\n- [ ] mine\n',
  },
  {
    what: 'one task',
    base: '- [ ] a\n',
    mine: '- [x] a\n',
    theirs: '- [ ] a b\n',
    joined: '- [x] a b\n',
  },
  {
    what: 'one table',
    base: '| a | b |\n|---|---|\n| c | d |\n',
    mine: '| a | b |\n|---|---|\n| c1 | d |\n',
    theirs: '| a  | b |\n|----|---|\n| c  | d2 |\n| e  | f |\n',
    joined: '| a  | b |\n|----|---|\n| c1  | d2 |\n| e  | f |\n',
  },
  {
    what: 'one paragraph',
    base: 'a b\n\nc\n',
    mine: 'a1 b\n\nc\n',
    theirs: 'a b2\n\nc2\n',
    joined: 'a1 b\n\nc2\n',
    conflicts: 1,
  },
  {
    what: 'one that the others took away',
    base: 'a\n\nb\n',
    mine: 'a1\n\nb\n',
    theirs: 'c\n',
    joined: 'a1\n\nc\n',
    conflicts: 1,
  },
  { what: 'the same', base: 'a\n', mine: 'a\n\nb\n', theirs: 'a\n\nb\n', joined: 'a\n\nb\n' },
])('both sides write in one text: $what', ({ base, mine, theirs, joined, conflicts = 0 }) => {
  const known = readSource(theirs, read);
  const state = EditorState.create({ doc: docOf(mine) });
  const join = joinSides(docOf(base).children, state.doc, docOf(theirs).children);
  const { doc } = state.apply(join.apply(state.tr));
  expect(textOf(writeSource(doc, known, read))).toBe(joined);
  expect(join.conflicts).toBe(conflicts);
});
