import '@dovrane/ui/styles.css';
import { deckOf, slide } from '@dovrane/engines/deck/read/samples/deckOf.ts';
import { afterEach, beforeAll, beforeEach, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import QuickActionBars from '../panels/bars/QuickActionBars.svelte';
import DeckPanes from '../panels/DeckPanes.svelte';
import { PresentationEditor } from '../presentationEditor.ts';
import { editorTexts, editorTranslator } from '../texts/editorTexts.ts';
import DeckRibbon from './DeckRibbon.svelte';

const CENTIMETRE = 360_000;
const AREA = { x: 0, y: 0, w: 1300, h: 500 };

let editor: PresentationEditor;

beforeAll(async () => {
  await speak('en');
  await bringTexts(editorTexts);
});
beforeEach(() => page.viewport(1300, 900));
afterEach(() => editor.destroy());

const shape = (look: string, text: string) =>
  `<p:sp><p:nvSpPr><p:cNvPr id="7" name="Box"/><p:cNvSpPr/><p:nvPr/></p:nvSpPr><p:spPr>` +
  `<a:xfrm><a:off x="0" y="2000000"/><a:ext cx="3000000" cy="1000000"/></a:xfrm>${look}</p:spPr>` +
  `<p:txBody><a:bodyPr/><a:p>${text}</a:p></p:txBody></p:sp>`;

/** A slide with all that stands around it. */
async function open(shapes?: string, activePane = '') {
  const canvas = document.createElement('canvas');
  document.body.append(canvas);
  const bytes = deckOf({ size: [9_144_000, 5_143_500], slides: [slide(shapes ?? '')] });
  const source =
    shapes === undefined ? { kind: 'blank' as const } : { kind: 'pptx' as const, bytes };
  const parts: { rerender: (props: object) => Promise<void> }[] = [];
  const show = () => {
    for (const { rerender } of parts) void rerender({ ui: editor.uiState() });
  };
  const told = { onChange: show, onSelectionChange: show };
  editor = await PresentationEditor.open(canvas, source, told);
  const controls = {
    editor,
    ui: editor.uiState(),
    t: editorTranslator('en'),
    locale: 'en',
    activePane,
    openPane: () => {},
  };
  const visible = { visible: true, groupVisible: true, textVisible: true };
  parts.push(
    await render(DeckRibbon, controls),
    await render(QuickActionBars, { ...controls, ...visible, ovRect: AREA, stageBox: AREA }),
    await render(DeckPanes, controls),
  );
  return { chosen: () => editor.scene.shapes[editor.selectedShape ?? -1] };
}

const button = (group: string, name: string) =>
  page.getByRole('group', { name: group, exact: true }).getByRole('button', { name, exact: true });

test('a new shape is painted from the ribbon, measured in the pane, and taken back', async () => {
  // All tools have room.
  await page.viewport(1900, 900);
  const { chosen } = await open(undefined, 'shape');
  await expect.element(button('Shape', 'Delete')).toBeDisabled();
  await button('Insert', 'Shapes').click();
  await page.getByRole('menuitem', { name: 'Rounded rectangle' }).click();
  expect(chosen()?.geom).toBe('roundRect');

  await button('Shape', 'Fill the shape').click();
  await page.getByRole('menuitemradio', { name: 'Accent 2' }).click();
  const painted = chosen()?.fill;
  await button('Shape', 'Remove the fill').click();
  expect([painted, chosen()?.fill]).toEqual([expect.any(Array), undefined]);
  expect(document.activeElement).toBe(editor.canvas);

  await button('Shape', 'Outline width, 1 pt').click();
  await page.getByRole('menuitemradio', { name: '3 pt' }).click();
  expect(chosen()?.line).toMatchObject({ c: [0, 0, 0], w: 38_100 });

  await page.getByLabelText('Width (cm)').fill('5');
  await page.getByLabelText('Corner radius').fill('100');
  const forms = page.getByRole('toolbar', { name: 'Silhouette of the shape' });
  await forms.getByRole('button', { name: 'Star' }).click();
  expect(chosen()).toMatchObject({ w: 5 * CENTIMETRE, geom: 'star5' });
  await expect.element(page.getByLabelText('Corner radius')).not.toBeInTheDocument();
  while (editor.undo());
  expect(editor.blank).toBe(true);
});

test('what only some letters have, all get, and a caret keeps a look for what comes next', async () => {
  const bold = '<a:r><a:rPr b="1" sz="1800"/><a:t>Two </a:t></a:r>';
  const { chosen } = await open(shape('', `${bold}<a:r><a:rPr sz="2400"/><a:t>words</a:t></a:r>`));
  const runs = () =>
    chosen()
      ?.paras?.flat()
      .map(({ b = 0, sz }) => [b, sz]);
  editor.writeIn(0, { all: true });
  const bar = page.getByRole('toolbar', { name: 'Selected text' });
  await expect.element(bar.getByRole('button', { name: 'Size, Several' })).toBeVisible();
  const isBold = bar.getByRole('button', { name: 'Bold' });
  await expect.element(isBold).toHaveAttribute('aria-pressed', 'false');
  await isBold.click();
  expect(runs()).toEqual([
    [1, 1800],
    [1, 2400],
  ]);
  await bar.getByRole('button', { name: 'Size, Several' }).click();
  await page.getByRole('menuitemradio', { name: '32' }).click();
  expect(runs()).toEqual([[1, 3200]]);

  editor.writeIn(0);
  await expect.element(isBold).not.toBeInTheDocument();
  await button('Text', 'Bold').click();
  await expect.element(button('Text', 'Bold')).toHaveAttribute('aria-pressed', 'false');
  expect(runs()).toEqual([[1, 3200]]);
});

test('while somebody writes, the title above stays in sight', async () => {
  const [title, body] = ['Bees', 'Honey'].map((text) => shape('', `<a:r><a:t>${text}</a:t></a:r>`));
  await open(`${title?.replace('y="2000000"', 'y="1600000"')}${body}`);
  const bar = page.getByRole('toolbar', { name: 'Selected text' });
  editor.writeIn(0);
  await expect.element(bar).toHaveAttribute('data-side', 'above');
  editor.writeIn(1);
  await expect.element(bar).toHaveAttribute('data-side', 'below');
});

test('a cell says what cannot be done with it', async () => {
  await open();
  editor.addTable(1, 2);
  const bar = page.getByRole('toolbar', { name: 'Selected cell' });
  await bar.getByRole('button', { name: 'Delete' }).click();
  const row = page.getByRole('menuitem', { name: 'Delete the row' });
  await expect.element(row).toHaveAccessibleDescription('This is the last row');
  await page.getByRole('menuitem', { name: 'Delete the column' }).click();
  expect(editor.scene.shapes.filter(({ cell }) => cell)).toHaveLength(1);
});

test('the bar at a cell covers no other row, though nothing is written there', async () => {
  await open('');
  editor.addTable(4, 2);
  editor.selectShapes([2]);
  const bar = page.getByRole('toolbar', { name: 'Selected cell' }).element();
  const [start, height] = [parseFloat(getComputedStyle(bar).top), bar.clientHeight];
  const covered = editor.wordPlaces().filter(({ y, h }) => start + height > y && start < y + h);
  expect([height > 0, covered]).toEqual([true, []]);
});

test('a shape gets a step, which can start by itself', async () => {
  await open(shape('', '<a:r><a:t>Hello</a:t></a:r>'), 'anim');
  editor.selectShapes([0]);
  await page.getByRole('button', { name: 'New animation' }).click();
  const dialog = page.getByRole('dialog');
  await expect.element(dialog.getByLabelText('Element')).toHaveDisplayValue('Hello');
  await dialog.getByLabelText('Effect').selectOptions('Fly in');
  await dialog.getByRole('button', { name: 'Add' }).click();
  await page.getByLabelText('Start').selectOptions('After the one before');
  await page.getByLabelText('Seconds').fill('2');
  await userEvent.tab();
  expect(editor.animations()).toMatchObject([{ spid: 7, cls: 0, id: 2, trig: 1, dur: 2000 }]);
  await page.getByLabelText('Transition').selectOptions('Push');
  await page.getByLabelText('Direction').selectOptions('Upwards');
  expect(editor.scene.trans).toEqual({ kind: 'push', dir: 'u' });
});
