import {
  EditorState,
  NodeSelection,
  TextSelection,
  type Command,
  type Plugin,
} from '@tiptap/pm/state';
import { expect, test } from 'vitest';
import { editorDocToSections, flowToEditorDoc } from '../document/lessonDocument.ts';
import { breakLine, duplicateBlock, moveBlock } from './blockCommands.ts';
import { idOf, keepNodeIds } from '../document/nodeIds.ts';
import { slashQueryIn } from './slashPlugin.ts';

const text = (words: string) => ({ type: 'paragraph', props: { text: words } });

/** With the caret behind the first letters of a text, or on a piece that holds them. */
function stateOf(sections: readonly (readonly object[])[], caret: string, plugins: Plugin[] = []) {
  const doc = flowToEditorDoc({
    sections: sections.map((blocks, at) => ({ id: `s${at}`, blocks })),
  });
  let selection = TextSelection.atEnd(doc);
  doc.descendants((node, place) => {
    if (node.isText && node.text?.includes(caret))
      selection = TextSelection.create(doc, place + node.text.indexOf(caret) + caret.length);
    if (node.attrs['blockType'] === caret) selection = NodeSelection.create(doc, place) as never;
  });
  return EditorState.create({ doc, selection, plugins });
}

function after(state: EditorState, command: Command): EditorState {
  let next = state;
  command(state, (change) => (next = next.apply(change)));
  return next;
}

const wordsIn = ({ doc }: EditorState) =>
  editorDocToSections(doc).map(({ blocks }) =>
    blocks.map(({ type, props }) => String(props?.['text'] ?? type)).join(' '),
  );

test.each([
  [-1, 'b', ['b a', 'c']],
  [1, 'a', ['b a', 'c']],
  [1, 'b', ['a', 'b c']],
  [-1, 'c', ['a b c', '']],
  [-1, 'a', ['a b', 'c']],
] as const)('moved by %i, %s stands where one expects it', (step, caret, expected) => {
  const state = after(stateOf([[text('a'), text('b')], [text('c')]], caret), moveBlock(step));
  expect(wordsIn(state)).toEqual(expected);
  expect(state.selection.$from.parent.textContent).toBe(caret);
});

test('a block is copied below itself, also one without text', () => {
  const state = after(stateOf([[text('a'), { type: 'quiz' }]], 'quiz'), duplicateBlock);
  expect(wordsIn(state)).toEqual(['a quiz quiz']);
  expect(wordsIn(after(stateOf([[text('a')]], 'a'), breakLine))).toEqual(['a\n']);
});

test('split, copied or joined, every block has an id of its own, and the first one keeps its', () => {
  const start = stateOf([[text('one two')]], 'one', [keepNodeIds]);
  const idsIn = ({ doc }: EditorState) => {
    const ids: string[] = [];
    doc.descendants((node) => void (idOf(node) && ids.push(idOf(node))));
    return ids;
  };
  const named = start.apply(start.tr.insertText('!'));
  const [section, first] = idsIn(named);
  const split = named.apply(named.tr.split(named.selection.from));
  expect(idsIn(split)).toEqual([section, first, expect.any(String)]);
  expect(new Set(idsIn(split)).size).toBe(3);
  const node = split.doc.firstChild?.firstChild;
  const copied = node ? split.apply(split.tr.insert(1, node)) : split;
  // The copy came before it.
  expect(idsIn(copied).indexOf(first ?? '')).toBe(2);
  expect(new Set(idsIn(copied)).size).toBe(4);
});

test.each([
  ['/ta', 'ta'],
  ['/', ''],
  ['/a b', undefined],
  ['/a/', undefined],
  ['x/a', undefined],
])('"%s" asks for %s', (words, query) => {
  expect(slashQueryIn(stateOf([[text(words)]], words))?.query).toBe(query);
});
