import { Editor } from '@tiptap/core';
import { expect, test } from 'vitest';
import { EditedText } from './editedText.ts';
import { markdownNodes } from './nodes.ts';
import { markdownReader } from './readMarkdown.ts';

function open(text: string) {
  const editor = new Editor({
    element: null,
    extensions: markdownNodes(),
    onBeforeCreate({ editor: { schema, options } }) {
      options.content = markdownReader(schema)(text).doc.toJSON();
    },
  });
  const write = (after: string, words: string) => {
    let place = -1;
    editor.state.doc.descendants((node, at) => {
      if (node.text?.endsWith(after)) place = at + node.nodeSize;
    });
    editor.view.dispatch(editor.state.tr.insertText(words, place));
  };
  return { editor, write, edited: new EditedText(editor, text) };
}

test('what arrived without an answer is not written twice', () => {
  const { write, edited } = open('a\n\nb\n');
  write('a', ' mine');
  const arrived = edited.write();
  write('a mine', ' more');
  // The agent found what the page does not know to be stored.
  expect(edited.take(`${arrived}\ntheirs\n`)).toBe(0);
  expect(edited.text).toBe('a mine more\n\nb\n\ntheirs\n');
});

test('a text goes on being joined after its editor was closed', () => {
  const { editor, write, edited } = open('a\n\nb\n');
  write('a', ' mine');
  editor.destroy();
  edited.take('a\n\nb theirs\n');
  expect(edited.write()).toBe('a mine\n\nb theirs\n');
});
