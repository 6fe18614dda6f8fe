import { expect, test } from 'vitest';
import { PresentationEditor } from '../presentationEditor.ts';
import { openLayoutPreviewer } from './layoutPreviewer.ts';

test('layouts are drawn in a copy of the deck, and those that show nothing are left out', async () => {
  const canvas = document.createElement('canvas');
  document.body.replaceChildren(canvas);
  const editor = await PresentationEditor.open(canvas, { kind: 'blank' });
  const drawn = async (id: string, texts = ['Title', 'Text']) => {
    const previewer = openLayoutPreviewer(editor, 320);
    const picture = await previewer?.render(id, texts);
    previewer?.dispose();
    return picture?.startsWith('data:image/png') ?? false;
  };
  expect([await drawn('std-obj'), await drawn('std-blank'), await drawn('gone')]).toEqual([
    true,
    true,
    false,
  ]);
  expect([editor.slideCount, editor.uiState().canUndo]).toEqual([1, false]);
  // White on white, whatever stands behind it.
  const white = 'FFFFFF';
  const look = { bg: white, ink: white, title: white, accents: Array<string>(6).fill(white) };
  editor.setDesign('white', '', { ...look, bodyFont: 'Arial', displayFont: 'Arial' });
  expect(await drawn('std-obj')).toBe(false);
  editor.destroy();
});
