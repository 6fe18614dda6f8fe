import type { DvgShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { newTable } from '@dovrane/engines/graphics/tables/cells.ts';
import { beforeAll, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import { boardDrawing } from '../fonts/boardDrawing.ts';
import { insertPicture } from '../pictures/insertPicture.ts';
import { BoardState } from '../state/boardState.svelte.ts';
import CanvasView from './CanvasView.svelte';

beforeAll(() => speak('en'));

/** The drawing in its own size, from the corner of the view on. */
async function open(...shapes: DvgShape[]) {
  globalThis.__DV_FONT_BASE = '/slides';
  const onchange = vi.fn();
  const board = new BoardState({ shapes, guides: [], boards: [] }, { onchange });
  board.size = { w: 800, h: 600 };
  const nothing = () => {};
  const acts = {
    fitAll: nothing,
    fitSelection: nothing,
    exportAgain: nothing,
    deleteBoard: nothing,
    toggleLayers: nothing,
  };
  const frame = { x: 0, y: 0, w: 800, h: 600 };
  const [onready, onfail] = [vi.fn(), vi.fn()];
  const { component } = await render(CanvasView, {
    board,
    drawing: boardDrawing(board),
    frame,
    acts,
    onready,
    onfail,
  });
  const view = page.getByRole('application').element();
  if (!(view instanceof HTMLElement)) throw new Error('There is no view.');
  Object.assign(view.style, {
    position: 'fixed',
    inset: '0 auto auto 0',
    width: '800px',
    height: '600px',
  });
  await vi.waitUntil(() => onready.mock.calls.length > 0);
  view.focus();
  return { board, view, onchange, component };
}

const textOf = ({ shapes }: BoardState) => {
  const shape = shapes.at(-1);
  return shape?.kind === 'text' ? shape.text : undefined;
};

test('what is written stands in the drawing at once, and goes back by words', async () => {
  const { board, view, onchange } = await open();
  await userEvent.keyboard('t');
  await userEvent.click(view, { position: { x: 100, y: 100 } });
  await userEvent.keyboard('Müde ');
  // As keyboards of phones write.
  document.execCommand('insertText', false, '🙂');
  expect(textOf(board)).toBe('Müde 🙂');
  expect(onchange).toHaveBeenCalledTimes(6);
  await userEvent.keyboard('{Enter}zwei drei{ArrowUp}{End}!');
  expect(textOf(board)).toBe('Müde 🙂!\nzwei drei');
  await userEvent.keyboard('{Control>}zz{/Control}');
  expect(textOf(board)).toBe('Müde 🙂\nzwei ');
  await userEvent.keyboard('{Control>}ab{/Control}{Escape}');
  expect(board.shapes.at(-1)).toMatchObject({ spans: [{ start: 0, end: 16, bold: true }] });
  expect(board.chosen.size).toBe(1);

  await userEvent.dblClick(view, { position: { x: 110, y: 95 } });
  await userEvent.keyboard('{Control>}a{/Control}{Backspace}{Escape}');
  expect(board.shapes, 'a text without letters').toEqual([]);
  await userEvent.keyboard('{Control>}z{/Control}');
  expect(textOf(board)).toBe('Müde 🙂\nzwei ');
});

test('a picture that comes while somebody writes stands among the letters', async () => {
  const { board, view } = await open();
  await userEvent.keyboard('t');
  await userEvent.click(view, { position: { x: 100, y: 300 } });
  await userEvent.keyboard('Zwei: ');
  const canvas = document.createElement('canvas');
  [canvas.width, canvas.height] = [480, 200];
  const blob = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve));
  const file = new File([blob ?? ''], 'plan.png', { type: 'image/png' });
  await insertPicture(board, { x: 0, y: 0, w: 800, h: 600 }, file);
  await userEvent.keyboard('!');
  const look = { embedWidth: 240, embedHeight: 100, embedName: 'plan.png' };
  expect(board.shapes).toMatchObject([
    { text: 'Zwei: \ufffc!', spans: [{ start: 6, end: 9, ...look }] },
  ]);
  await userEvent.keyboard('{Backspace}{Backspace}{Escape}');
  expect(board.shapes.at(-1)).toMatchObject({ text: 'Zwei: ', spans: [] });
});

test('with Alt, the same is written in several places', async () => {
  const { board, view } = await open();
  await userEvent.keyboard('t');
  await userEvent.click(view, { position: { x: 100, y: 300 } });
  await userEvent.keyboard('é1{Enter}é2{Enter}é3{ArrowUp}{ArrowUp}{End}');
  const extra = () => view.querySelectorAll('[data-extra-caret]');
  const [text] = board.shapes;
  const size = text?.kind === 'text' ? text.fontSize : 0;
  const at = { x: 100 + size, y: 300 + size };
  await userEvent.click(view, { position: at, modifiers: ['Alt'] });
  await vi.waitUntil(() => extra().length === 1);
  await userEvent.keyboard(' neu');
  expect(textOf(board)).toBe('é1 neu\né2 neu\né3');
  await userEvent.keyboard('{Backspace}{Enter}{Control>}z{/Control}');
  expect(textOf(board)).toBe('é1 ne\né2 ne\né3');
  expect(extra(), 'after undo').toHaveLength(0);
});

test('what is written after undo is a step of its own', async () => {
  const { board, view } = await open();
  await userEvent.keyboard('t');
  await userEvent.click(view, { position: { x: 100, y: 100 } });
  await userEvent.keyboard('eins zwei');
  // By the button beside the drawing.
  board.undo();
  await userEvent.keyboard('drei');
  expect(board.history.canRedo).toBe(false);
  board.undo();
  expect(textOf(board)).toBe('eins ');
  board.redo();
  expect(textOf(board)).toBe('eins drei');
});

test('what letters become by themselves is taken back by itself', async () => {
  const { board, view } = await open();
  const undone = async (times = 1) => {
    for (let time = 0; time < times; time += 1) await userEvent.keyboard('{Control>}z{/Control}');
    return textOf(board);
  };
  await userEvent.keyboard('t');
  await userEvent.click(view, { position: { x: 100, y: 100 } });
  await userEvent.keyboard('# Été (c)');
  expect(textOf(board)).toBe('Été ©');
  expect(await undone()).toBe('Été (c)');
  await userEvent.keyboard(' x{Enter}');
  await userEvent.keyboard('- a{Enter}b **c** d');
  expect(textOf(board)).toBe('Été (c) x\n• a\n• b c d');
  expect(await undone(3)).toBe('Été (c) x\n• a\n• b **c**');
  await userEvent.keyboard('{Enter}{Enter}## {Backspace}');
  expect(textOf(board)).toBe('Été (c) x\n• a\n• b **c**\n## ');
  await userEvent.keyboard('{Escape}');
});

test('commands are found behind a slash, chosen by keys, and taken back by one step', async () => {
  const { board, view } = await open();
  await userEvent.keyboard('t');
  await userEvent.click(view, { position: { x: 100, y: 100 } });
  await userEvent.keyboard('é /titre');
  const option = page.getByRole('option', { selected: true });
  await expect.element(option).toHaveTextContent('T Heading 1 H1');
  await userEvent.keyboard('{ArrowDown}{Enter}Plan');
  expect(textOf(board)).toBe('é Plan');
  expect(board.shapes.at(-1)).toMatchObject({ spans: [{ start: 3, end: 7, bold: true }] });
  await userEvent.keyboard('{Control>}zz{/Control}');
  expect(textOf(board)).toBe('é /titre');
  await userEvent.keyboard('{Escape}{Enter}x');
  expect(textOf(board)).toBe('é /titre\nx');
  await userEvent.keyboard(' /puces');
  page
    .getByRole('option')
    .element()
    .dispatchEvent(new MouseEvent('click', { bubbles: true }));
  await userEvent.keyboard('y');
  expect(textOf(board)).toBe('é /titre\nx • y');
});

test('words get their look by keys, and lead somewhere', async () => {
  const { board, view } = await open();
  await userEvent.keyboard('t');
  await userEvent.click(view, { position: { x: 100, y: 200 } });
  await userEvent.keyboard('né blau{Control>}k{/Control}javascript:1{Enter}');
  await expect.element(page.getByRole('textbox', { name: 'Hyperlink' })).toBeInvalid();
  await userEvent.keyboard('{Control>}a{/Control}example.org{Enter}!');
  const link = { start: 4, end: 8, href: 'https://example.org' };
  expect(board.shapes.at(-1)).toMatchObject({ text: 'né blau!', spans: [link] });
  await userEvent.keyboard('{Control>}ai{/Control}{ArrowRight}?');
  expect(board.shapes.at(-1)).toMatchObject({
    text: 'né blau!?',
    spans: [
      { start: 0, end: 4, italic: true },
      { ...link, italic: true },
      { start: 8, end: 10, italic: true },
    ],
  });
  await userEvent.keyboard('{Control>}zz{/Control}{Enter}drei{Alt>}{ArrowUp}{/Alt}');
  expect(board.shapes.at(-1)).toMatchObject({
    text: 'drei\nné blau!',
    spans: [{ ...link, start: 9, end: 13 }],
  });
});

test('words are replaced in one step, and headings lead to their line', async () => {
  const { board, view } = await open();
  await userEvent.keyboard('t');
  await userEvent.click(view, { position: { x: 100, y: 300 } });
  await userEvent.keyboard('# Été{Enter}zwei été{Control>}f{/Control}ÉTÉ');
  await expect.element(page.getByText('1/2', { exact: true }).last()).toBeInTheDocument();
  await page.getByPlaceholder('Replace').fill('drei');
  await userEvent.keyboard('{Shift>}{Enter}{/Shift}{Escape}');
  expect(textOf(board)).toBe('drei\nzwei drei');
  await userEvent.keyboard('{Control>}z{/Control}');
  expect(textOf(board)).toBe('Été\nzwei été');
  await userEvent.keyboard('{Control>}a{/Control}{ArrowRight} /plan{Enter}');
  page
    .getByRole('navigation')
    .getByText('Été')
    .element()
    .dispatchEvent(new MouseEvent('click', { bubbles: true }));
  await userEvent.keyboard('x');
  expect(textOf(board)).toBe('xÉté\nzwei été ');
});

test('a table is written in by keys, and a column becomes wider', async () => {
  const { board, view } = await open(newTable('table', { x: 100, y: 100 }, 2, 2));
  const table = () => board.byId.get('table');
  board.choose(['table']);
  await userEvent.keyboard('{Enter}Wer{Tab}Was{Tab}Ada{Control>}{Enter}{/Control}');
  expect(table()).toMatchObject({
    cells: [
      [{ text: 'Wer' }, { text: 'Was' }],
      [{ text: 'Ada' }, {}],
    ],
  });
  await userEvent.dragAndDrop(view, view, {
    sourcePosition: { x: 240, y: 120 },
    targetPosition: { x: 300, y: 125 },
  });
  expect(table()).toMatchObject({ cols: [200, 140] });
  await userEvent.keyboard('{Control>}z{/Control}');
  expect(table()).toMatchObject({ cols: [140, 140] });
  await userEvent.keyboard('{Enter}Eva{Escape}{Enter}{Tab}{Tab}Bob{Control>}{Enter}{/Control}');
  expect(table(), 'behind the last cell').toMatchObject({
    rows: [36, 36, 36],
    cells: [
      [{}, {}],
      [{}, {}],
      [{ text: 'Bob' }, {}],
    ],
  });
});

test('a picture keeps its turn, its crop and its group when it is made larger', async () => {
  const picture: DvgShape = {
    kind: 'image',
    id: 'picture',
    name: 'Logo',
    groups: ['g'],
    href: 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7',
    x: 100,
    y: 100,
    w: 200,
    h: 100,
    fill: 'none',
    stroke: 'none',
    strokeWidth: 0,
    rotation: 180,
    opacity: 0.5,
    crop: { x: 0, y: 0, w: 0.5, h: 1 },
  };
  const { board, view } = await open(picture);
  board.choose(['picture']);
  await userEvent.dragAndDrop(view, view, {
    // Upside down, its lower right corner is here.
    sourcePosition: { x: 100, y: 100 },
    targetPosition: { x: 60, y: 70 },
  });
  const made = { x: 60, y: expect.closeTo(70), w: 240, h: expect.closeTo(130) };
  expect(board.byId.get('picture')).toEqual({ ...picture, ...made });
});

test('a misspelled word is underlined once it is written, and corrected by its menu', async () => {
  const { board, view } = await open();
  const wave = () => view.querySelectorAll('[data-misspelled] path').length;
  await userEvent.keyboard('t');
  await userEvent.click(view, { position: { x: 100, y: 100 } });
  await userEvent.keyboard('Müde: this is teh');
  // The word may go on.
  await new Promise((resolve) => setTimeout(resolve, 1000));
  expect(wave()).toBe(1);
  await userEvent.keyboard(' plan');
  await vi.waitUntil(() => wave() === 2);
  const field = view.querySelector('textarea');
  field?.setSelectionRange(14, 14);
  field?.dispatchEvent(new MouseEvent('contextmenu', { bubbles: true, cancelable: true }));
  await userEvent.click(page.getByRole('menuitem', { name: 'the', exact: true }));
  await vi.waitUntil(() => textOf(board) === 'Müde: this is the plan');
  await userEvent.keyboard('m{Control>}zz{/Control}');
  expect(textOf(board), 'a step of its own').toBe('Müde: this is teh plan');
});

test('cells are joined and rows sorted by the menu of a cell, each one step of undo', async () => {
  const cells = [
    ['b', '2'],
    ['a', '10'],
    ['c', '1'],
  ].map((row) => row.map((text) => ({ text })));
  const table = { ...newTable('table', { x: 100, y: 100 }, 3, 2), cells };
  const { board, view } = await open(table);
  const words = () => {
    const now = board.byId.get('table');
    return now?.kind === 'table' && now.cells?.map((row) => row.map(({ text }) => text).join(' '));
  };
  const pick = async (name: string, y = 118) => {
    await userEvent.click(view, { button: 'right', position: { x: 280, y } });
    await page.getByRole('menuitem', { name }).click();
  };
  await userEvent.click(view, { button: 'right', position: { x: 280, y: 118 } });
  await userEvent.keyboard('{ArrowUp}{ArrowUp}{ArrowUp}{ArrowUp}');
  await page.getByRole('menuitem', { name: 'Size of the cell' }).click();
  await userEvent.keyboard('{ArrowDown}{Enter}{Enter}{Escape}');
  expect(board.byId.get('table')).toMatchObject({ cols: [140, 180] });
  await userEvent.keyboard('{Control>}zz{/Control}');
  expect(board.shapes).toEqual([table]);
  await pick('Sort ↓ by this column');
  expect(words()).toEqual(['a 10', 'b 2', 'c 1']);
  await pick('Merge with the cell below');
  expect(words()).toEqual(['a 10\n2', 'b ', 'c 1']);
  await pick('Delete the row', 190);
  expect(words()).toEqual(['a 10\n2', 'b ']);
  // By keyboard, for the cell in which somebody was last.
  await userEvent.keyboard('{Enter}{Escape}');
  await expect.element(page.getByRole('application')).toHaveFocus();
  await userEvent.keyboard('{Control>}zzz{/Control}');
  expect(board.shapes).toEqual([table]);
});

test('a shape is turned by its knob, hidden and locked', async () => {
  const look = { fill: '#ff0000', stroke: 'none', strokeWidth: 0 };
  const { board, view } = await open({
    kind: 'rect',
    id: 'r',
    x: 200,
    y: 200,
    w: 100,
    h: 100,
    ...look,
  });
  const shape = () => board.byId.get('r');
  board.choose(['r']);
  await userEvent.dragAndDrop(view, view, {
    sourcePosition: { x: 250, y: 176 },
    targetPosition: { x: 324, y: 250 },
  });
  expect(shape()?.rotation).toBeCloseTo(90);
  await userEvent.keyboard('hhl');
  expect(shape()).toMatchObject({ hidden: false, locked: true });
  await userEvent.click(view, { button: 'right', position: { x: 250, y: 250 } });
  await page.getByRole('menuitem', { name: 'Unlock' }).click();
  await userEvent.keyboard('{Escape}');
  expect(shape()?.locked).toBe(false);
});

test('pictures show the drawing, whatever the view shows of it', async () => {
  const look = { fill: '#ff0000', stroke: '"<', strokeWidth: 0 };
  const far: DvgShape = { kind: 'rect', id: 'r', x: 700, y: 500, w: 90, h: 90, ...look };
  const { board, component } = await open(far);
  board.choose(['r']);
  board.pan = { x: -5000, y: 0 };
  const image = new Image();
  image.src = component.snapshotPng();
  await image.decode();
  const context = new OffscreenCanvas(800, 600).getContext('2d');
  context?.drawImage(image, 0, 0);
  const colour = (x: number, y: number) => [...(context?.getImageData(x, y, 1, 1).data ?? [])];
  expect([image.width, colour(745, 545), colour(700, 470)]).toEqual([
    800,
    [255, 0, 0, 255],
    [255, 255, 255, 255],
  ]);

  const saved = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue();
  component.exportCanvas({ format: 'svg', scale: 1, transparent: false, filename: 'a' });
  const link: unknown = saved.mock.contexts[0];
  saved.mockRestore();
  if (!(link instanceof HTMLAnchorElement)) throw new Error('Nothing was saved.');
  expect(link.download).toBe('a.svg');
  const svg = decodeURIComponent(link.href.split(',').slice(1).join(','));
  const parsed = new DOMParser().parseFromString(svg, 'image/svg+xml');
  expect(parsed.querySelector('[data-shape-id="r"]')?.getAttribute('width')).toBe('90');
});
