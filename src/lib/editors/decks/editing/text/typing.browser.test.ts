import '@dovrane/ui/styles.css';
import { beforeAll, expect, test } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { PresentationEditor } from '../presentationEditor.ts';
import { editorTexts, editorTranslator } from '../texts/editorTexts.ts';
import TypingField from './TypingField.svelte';

beforeAll(async () => {
  await speak('en');
  await bringTexts(editorTexts);
});

/** A new deck with the caret in its title. */
async function open() {
  const canvas = document.createElement('canvas');
  const place = document.createElement('div');
  place.style.cssText = 'position: relative; width: 800px; height: 500px; overflow: auto';
  place.append(canvas);
  document.body.append(place);
  const show = () => void drawn?.rerender({ ui: editor.uiState() });
  let drawn: Awaited<ReturnType<typeof draw>> | undefined;
  const editor = await PresentationEditor.open(
    canvas,
    { kind: 'blank' },
    { onChange: show, onSelectionChange: show },
  );
  const draw = () =>
    render(
      TypingField,
      { editor, ui: editor.uiState(), t: editorTranslator('en'), locale: 'en' },
      { baseElement: place },
    );
  drawn = await draw();
  editor.writeIn(0);
  const field = place.querySelector('textarea') ?? expect.unreachable();
  const lines = () =>
    editor.scene.shapes[0]?.paras?.map((runs) => runs.map(({ t }) => t).join('')).join('\n');
  return { editor, field, lines };
}

test('letters arrive however they are written, and the field holds what the slide says', async () => {
  const { editor, field, lines } = await open();
  expect(document.activeElement).toBe(field);
  await userEvent.keyboard('Café{Enter}crème');
  expect(lines()).toBe('Café\ncrème');
  const { send } = cdp();
  for (const text of ['に', 'にほん', '日本']) {
    await send('Input.imeSetComposition', {
      text,
      selectionStart: text.length,
      selectionEnd: text.length,
    });
    await expect.poll(lines).toBe(`Café\ncrème${text}`);
  }
  await send('Input.insertText', { text: '日本😀' });
  await expect.poll(lines).toBe('Café\ncrème日本😀');
  expect([field.value, field.selectionStart]).toEqual([lines(), lines()?.length]);
  // A keyboard that corrects a word puts another one in its place.
  field.setSelectionRange(5, 10);
  await expect.poll(() => editor.text?.selectedText(...editor.view)).toBe('crème');
  await send('Input.insertText', { text: 'Crème' });
  await userEvent.keyboard('{ArrowUp}{Home}{Delete}c{Shift>}{End}{/Shift}');
  expect(lines()).toBe('café\nCrème日本😀');
  expect(editor.text?.selectedText(...editor.view)).toBe('afé');
});

test('a composition is one tracked change, however often its letters change', async () => {
  const { editor, lines } = await open();
  await userEvent.keyboard('old');
  editor.setTracking(true);
  const { send } = cdp();
  for (const text of ['に', 'にほ', '日本']) {
    const selection = { selectionStart: text.length, selectionEnd: text.length };
    await send('Input.imeSetComposition', { text, ...selection });
    await expect.poll(lines).toBe(`old${text}`);
  }
  await send('Input.insertText', { text: '日本' });
  await userEvent.keyboard('!{Backspace}{Backspace}{Backspace}{Backspace}');
  expect(lines()).toBe('old');
  expect(editor.revisions().map(({ kind, text }) => [kind, text])).toEqual([['delete', 'd']]);
});

test('what was typed is taken back, and the caret goes where that was', async () => {
  const { editor, lines, field } = await open();
  await userEvent.keyboard('One{Enter}Two{Control>}{Home}{/Control}');
  await userEvent.keyboard('{Control>}z{/Control}');
  expect(lines()).toBe('One\n');
  expect(editor.text?.caret).toMatchObject({ para: 1, byte: 0 });
  await userEvent.keyboard('{Control>}y{/Control}!');
  expect(lines()).toBe('One\nTwo!');
  expect(field.value).toBe('One\nTwo!');
});

test('a look that is chosen before typing lasts through compositions and replaced words', async () => {
  const { editor } = await open();
  const letters = () => editor.scene.shapes[0]?.paras?.flat().map(({ t, sz, i }) => [t, sz, i]);
  editor.applyFontSize(30);
  editor.applyFormat('italic');
  const { send } = cdp();
  for (const text of ['ㅎ', '한'])
    await send('Input.imeSetComposition', { text, selectionStart: 1, selectionEnd: 1 });
  await send('Input.insertText', { text: '한' });
  await userEvent.keyboard('x');
  await expect.poll(letters).toEqual([['한x', 3000, 1]]);
  editor.writeIn(0, { all: true });
  await userEvent.keyboard('New');
  expect(letters()).toEqual([['New', 3000, 1]]);
  editor.applyFormat('italic');
  await userEvent.keyboard('{ArrowLeft}{ArrowRight}er');
  expect(letters()).toEqual([['Newer', 3000, 1]]);
});

test('what is typed while a shape is chosen goes to the end of its text, and is taken back alone', async () => {
  const { editor, lines } = await open();
  await userEvent.keyboard('Sun{Escape}shine');
  expect([lines(), editor.text?.caret?.byte]).toEqual(['Sunshine', 8]);
  editor.undo();
  expect(lines()).toBe('Sun');
});

test('text that comes with its look is one step, and becomes a list', async () => {
  const { editor } = await open();
  const look = { size: 40, bold: true, color: '#AA0000', align: 1, line: 150_000 } as const;
  const shape = editor.insertStyledText({ wFrac: 0.5, hFrac: 0.25, text: 'Big\nwords', ...look });
  const letters = { sz: 4000, b: 1, c: 'aa0000' };
  expect(editor.scene.shapes[shape]).toMatchObject({
    w: 6_096_000,
    h: 1_714_500,
    paras: [[{ t: 'Big', ...letters }], [{ t: 'words', ...letters }]],
    pa: [1, 1],
    lsp: [150_000, 150_000],
  });
  expect([editor.selectedShapes, editor.text?.caret]).toEqual([[shape], null]);
  const lists = (['number', 'bullet', 'none'] as const).map((kind) => {
    editor.setList(kind);
    return editor.scene.shapes[shape]?.lk;
  });
  expect(lists).toEqual([
    [2, 2],
    [1, 1],
    [0, 0],
  ]);
  expect(editor.setList('none')).toBe(false);
  for (let steps = 0; steps < 4; steps += 1) editor.undo();
  expect(editor.scene.shapes[shape]).toBeUndefined();
});

test('a text box grows with its text, and goes back with it', async () => {
  const { editor } = await open();
  const shape = editor.addTextBox();
  const height = () => editor.scene.shapes[shape]?.h ?? 0;
  const before = height();
  await userEvent.keyboard('One{Enter}Two{Enter}Three');
  expect(height() / before).toBeCloseTo((3 * 21.6 + 7.2) / 28.8, 1);
  while (editor.scene.shapes[shape]?.paras?.flat().some(({ t }) => t !== '')) editor.undo();
  expect([height(), editor.core.history.canRedo()]).toEqual([before, true]);
});
