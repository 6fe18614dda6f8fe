import type { Editor } from '@tiptap/core';
import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { speak } from '#lib/shell/testTexts.ts';
import { EditedText } from './editedText.ts';
import { createMarkdownEditing } from './markdownEditing.ts';
import { showLine } from './showLine.ts';
import { slashCommands } from './slashCommands.ts';
import { ShownSlashMenu } from './slashState.svelte.ts';
import { TextPictures } from './textPictures.svelte.ts';

beforeAll(() => speak('en'));

async function open(content: string, after = '') {
  const element = document.createElement('div');
  document.body.append(element);
  const pictures = new TextPictures(() => ({ threadId: 't', filePath: 'notes/a.md' }));
  const slash = new ShownSlashMenu();
  const { buildEditor } = createMarkdownEditing({
    imageBase: pictures.base,
    drawPicture: pictures.draw,
    placeholder: 'Write',
    taskLabel: (task) => task,
    slash,
    slashCommands,
  });
  const editor = buildEditor({ element, content });
  onTestFinished(() => {
    editor.destroy();
    element.remove();
  });
  editor.commands.focus(after === '' ? 'end' : endOf(after, editor));
  // The focus comes with the next frame, and keys go where it is.
  await vi.waitFor(() => expect(document.activeElement).toBe(editor.view.dom));
  return { editor, slash, text: new EditedText(editor, content) };
}

function endOf(words: string, { state: { doc } }: Editor): number {
  let place = -1;
  doc.descendants((node, at) => {
    const found = node.text?.indexOf(words) ?? -1;
    if (place < 0 && found >= 0) place = at + found + words.length;
  });
  return place;
}

test('undoing takes back only what the person wrote, and the caret stays in its words', async () => {
  const { editor, text } = await open('a\n\nb c\n', 'b ');
  await userEvent.keyboard('mine ');
  expect(text.take('new\n\na\n\nb c\n\nlast\n')).toBe(0);
  await userEvent.keyboard('too ');
  expect(text.text).toBe('new\n\na\n\nb mine too c\n\nlast\n');
  while (editor.commands.undo());
  expect(text.text).toBe('new\n\na\n\nb c\n\nlast\n');
});

test('"/" offers what can be put in by any part of its name, and keys choose', async () => {
  const { editor, slash, text } = await open('a\n');
  await userEvent.keyboard('{Enter}/HEAD');
  await vi.waitFor(() => expect(slash.items).toHaveLength(3));
  await userEvent.keyboard('{ArrowUp}');
  expect(slash.index).toBe(2);
  await userEvent.keyboard('{Enter}b{Enter}/nothing');
  await vi.waitFor(() => expect(slash).toMatchObject({ open: true, items: [] }));
  // Without an entry the key is the text's own.
  await userEvent.keyboard('{Enter}/ta{Escape}');
  expect(slash.open).toBe(false);
  expect(text.text).toBe('a\n\n### b\n\n/nothing\n\n/ta\n');
  expect(editor.isFocused).toBe(true);
});

test('a caret finds a line around every table, which no text holds and no undoing takes away', async () => {
  const table = '| a |\n|---|\n| b |\n';
  const { editor, text } = await open(`${table}\n${table}`);
  const lines = () => editor.state.doc.children.map(({ type }) => type.name);
  const expected = ['paragraph', 'table', 'paragraph', 'table', 'paragraph'];
  expect(lines()).toEqual(expected);
  await userEvent.keyboard('c');
  editor.commands.undo();
  expect(lines()).toEqual(expected);
  expect(text.text).toBe(`${table}\n${table}`);
});

test('the block of a line is marked, whatever stands before it', async () => {
  const text = '---\na: 1\n---\n\n| a |\n|---|\n\nb\nc\n';
  const { editor } = await open(text);
  showLine(editor, text, 9);
  expect(editor.view.dom.querySelector('.md-block-target')?.textContent).toBe('bc');
});
