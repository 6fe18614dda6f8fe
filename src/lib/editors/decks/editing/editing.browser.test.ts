import { blocksNow } from '@dovrane/engines/deck/edit/now/learningNow.ts';
import { addStep } from '@dovrane/engines/deck/edit/slides/steps.ts';
import { keyAt } from '@dovrane/engines/deck/edit/writer.ts';
import { deckOf, slide } from '@dovrane/engines/deck/read/samples/deckOf.ts';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { insertBlock } from './acts/blocks.ts';
import { PresentationEditor } from './presentationEditor.ts';

/** A slide of 1000 by 500 pixels, so that places on it are those of the pointer. */
const UNIT = 9525;
const SIZE = [1000 * UNIT, 500 * UNIT] as const;

let editor: PresentationEditor;
const onChange = vi.fn();

type Box = [x: number, y: number, w: number, h: number];

const shape = (id: number, [x, y, w, h]: Box, text = '') =>
  `<p:sp><p:nvSpPr><p:cNvPr id="${id}" name="Shape ${id}"/><p:cNvSpPr/><p:nvPr/></p:nvSpPr><p:spPr>` +
  `<a:xfrm><a:off x="${x * UNIT}" y="${y * UNIT}"/><a:ext cx="${w * UNIT}" cy="${h * UNIT}"/></a:xfrm>` +
  `<a:prstGeom prst="rect"><a:avLst/></a:prstGeom><a:solidFill><a:srgbClr val="88AADD"/></a:solidFill></p:spPr>` +
  `<p:txBody><a:bodyPr anchor="t"/><a:p><a:r><a:t>${text}</a:t></a:r></a:p></p:txBody></p:sp>`;

async function open(...slides: string[]) {
  const room = document.createElement('div');
  room.style.cssText = 'width: 1004px; height: 504px; overflow: auto';
  const canvas = document.createElement('canvas');
  room.append(canvas);
  document.body.replaceChildren(room);
  const bytes = deckOf({ size: SIZE, slides: slides.map((shapes) => slide(shapes)) });
  editor = await PresentationEditor.open(canvas, { kind: 'pptx', bytes }, { onChange });
}

beforeEach(() => onChange.mockClear());
afterEach(() => editor.destroy());

type Keys = Partial<Record<'shiftKey' | 'altKey' | 'ctrlKey', boolean>>;

function point(type: string, [x, y]: readonly [number, number], keys: Keys = {}) {
  const { left, top } = editor.canvas.getBoundingClientRect();
  const at = { clientX: left + x, clientY: top + y, pointerId: 1, pointerType: 'mouse' };
  const more = { isPrimary: true, bubbles: true, cancelable: true };
  editor.canvas.dispatchEvent(new PointerEvent(type, { ...at, ...more, ...keys }));
}

/** From one place over others to the last. */
function drag(places: readonly (readonly [number, number])[], keys?: Keys) {
  const [first = [0, 0] as const, ...rest] = places;
  point('pointerdown', first, keys);
  for (const place of rest) point('pointermove', place, keys);
  point('pointerup', rest.at(-1) ?? first, keys);
}
const click = (x: number, y: number, keys?: Keys) => drag([[x, y]], keys);

const press = (key: string, keys: Keys = {}) => {
  const event = new KeyboardEvent('keydown', { key, cancelable: true, ...keys });
  window.dispatchEvent(event);
  return event.defaultPrevented;
};

const places = () =>
  editor.scene.shapes.map(({ x = 0, y = 0, w = 0, h = 0 }) =>
    [x, y, w, h].map((length) => Math.round(length / UNIT)),
  );

test('a drag is shown at once, meets what stands nearby, and is one step to take back', async () => {
  await open(shape(2, [100, 100, 100, 100]) + shape(3, [500, 300, 100, 100]));
  point('pointerdown', [150, 150]);
  point('pointermove', [300, 200]);
  point('pointermove', [352, 250]);
  expect([places()[0], editor.input.guides]).toEqual([[302, 200, 100, 100], { y: 250 * UNIT }]);
  expect(onChange).not.toHaveBeenCalled();
  point('pointerup', [352, 250]);
  expect([places()[0], onChange.mock.calls.length]).toEqual([[302, 200, 100, 100], 1]);

  // By its lower right corner, and then in the same shares.
  drag([
    [402, 300],
    [410, 310],
    [452, 300],
  ]);
  expect(places()[0]).toEqual([302, 200, 150, 100]);
  editor.undo();
  editor.undo();
  expect([places()[0], editor.uiState().canUndo]).toEqual([[100, 100, 100, 100], false]);
});

test('clicks go through to what lies below, and Alt takes it along', async () => {
  const stack = [2, 3, 4].map((id) => shape(id, [100, 100, 200, 200])).join('');
  await open(stack);
  click(250, 250);
  const chosen = [editor.selectedShape];
  for (let clicks = 0; clicks < 3; clicks += 1) {
    click(250, 250);
    chosen.push(editor.selectedShape);
  }
  expect(chosen).toEqual([2, 1, 2, 1]);
  drag(
    [
      [250, 250],
      [300, 250],
      [400, 250],
    ],
    { altKey: true, ctrlKey: true },
  );
  expect([editor.selectedShape, places().map(([x]) => x)]).toEqual([0, [250, 100, 100]]);
});

test.each([
  [
    'a hand that trembles',
    [
      [10, 10],
      [13, 13],
    ],
    [],
  ],
  [
    'a frame that only touches',
    [
      [10, 10],
      [100, 300],
    ],
    [],
  ],
  [
    'a frame over both',
    [
      [10, 10],
      [501, 301],
    ],
    [0, 1],
  ],
] as const)('%s chooses %j', async (_, band, expected) => {
  await open(shape(2, [100, 100, 100, 100]) + shape(3, [500, 300, 100, 100]));
  drag(band);
  expect(editor.selectedShapes).toEqual(expected);
});

test('keys choose, move and leave', async () => {
  await open(shape(2, [100, 100, 100, 100], 'One') + shape(3, [500, 300, 100, 100], 'Two'));
  editor.focusCanvas();
  press('Tab');
  press('Tab');
  expect(editor.selectedShape).toBe(1);
  for (let presses = 0; presses < 5; presses += 1) press('ArrowRight');
  press('ArrowDown', { shiftKey: true });
  expect([places()[1], onChange.mock.calls.length]).toEqual([[505, 310, 100, 100], 0]);
  await vi.waitFor(() => expect(onChange).toHaveBeenCalledOnce());
  editor.undo();
  expect(places()[1]).toEqual([500, 300, 100, 100]);

  press('Enter');
  expect(editor.text?.caret).toEqual({ shape: 1, para: 0, byte: 0 });
  press('Escape');
  expect([editor.text?.caret, editor.selectedShape]).toEqual([null, 1]);
  press('Escape');
  expect([editor.selectedShape, press('Tab')]).toEqual([undefined, false]);
});

test('shapes are aligned, grouped, copied, and stay chosen', async () => {
  await open(
    shape(2, [100, 100, 100, 100]) + shape(3, [500, 300, 100, 50]) + shape(4, [0, 0, 9, 9]),
  );
  editor.selectShapes([0]);
  editor.alignShapes('right');
  expect(places()[0]).toEqual([900, 100, 100, 100]);
  editor.selectShapes([0, 1]);
  editor.alignShapes('bottom');
  expect(places().slice(0, 2)).toEqual([
    [900, 250, 100, 100],
    [500, 300, 100, 50],
  ]);
  editor.groupSelected();
  editor.alignShapes('left');
  // Both of the group move by the same way.
  expect(places().slice(0, 2)).toEqual([
    [400, 250, 100, 100],
    [0, 300, 100, 50],
  ]);

  click(5, 5);
  editor.copySelectedShape();
  expect([editor.pasteShape(), editor.pasteShape(), editor.selectedShapes]).toEqual([3, 4, [4]]);
  expect(places().slice(2)).toEqual([
    [0, 0, 9, 9],
    [20, 20, 9, 9],
    [40, 40, 9, 9],
  ]);
  editor.reorderShape(0);
  expect([editor.selectedShape, places()[0]]).toEqual([0, [40, 40, 9, 9]]);
});

test('text comes in a box of its own, and taking it back shows where', async () => {
  await open('', '');
  editor.focusCanvas();
  const clipboardData = new DataTransfer();
  clipboardData.setData('text/plain', 'a\r\nb\nc');
  window.dispatchEvent(new ClipboardEvent('paste', { clipboardData, cancelable: true }));
  const [box] = editor.scene.shapes;
  expect(box?.paras?.map((runs) => runs.map(({ t }) => t).join(''))).toEqual(['a', 'b', 'c']);
  editor.goto(1);
  editor.undo();
  expect(editor.current).toBe(0);
});

test('a picture lands where it is dropped, on the slide, and in a place that waits for it', async () => {
  const place = '<p:nvPr><p:ph type="pic" idx="1"/></p:nvPr>';
  await open(shape(2, [600, 100, 200, 200]).replace('<p:nvPr/>', place));
  const expected = [
    [250, 170, 100, 60],
    [900, 440, 100, 60],
    [600, 140, 200, 120],
  ];
  const drawn = new OffscreenCanvas(100, 60);
  drawn.getContext('2d');
  const picture = await drawn.convertToBlob();
  const { left, top } = editor.canvas.getBoundingClientRect();
  for (const [count, [x, y]] of [
    [300, 200],
    [990, 490],
    [790, 110],
  ].entries()) {
    const dataTransfer = new DataTransfer();
    dataTransfer.items.add(new File([picture], 'bee.png', { type: picture.type }));
    const at = { clientX: left + (x ?? 0), clientY: top + (y ?? 0), bubbles: true };
    editor.canvas.dispatchEvent(new DragEvent('drop', { ...at, dataTransfer, cancelable: true }));
    await vi.waitFor(() => expect(places()).toContainEqual(expected[count]));
  }
  expect(places()).toEqual(expected);
});

test('steps play once, and nothing of the editing is seen meanwhile', async () => {
  await open(shape(2, [100, 100, 100, 100]));
  editor.selectShapes([0]);
  expect(editor.previewAnimations()).toBe(false);
  editor.edit((core, slide) =>
    addStep(core, keyAt(core, slide), { spid: 2, id: 10, cls: 0, trig: 0 }),
  );
  const colourAt = (x: number, y: number) =>
    editor.canvas.getContext('2d')?.getImageData(x, y, 1, 1).data.join();
  const look = () => [colourAt(150, 150), colourAt(100, 103)];
  const [filled, handle] = look();
  expect(editor.previewAnimations()).toBe(true);
  const seen: (typeof handle)[][] = [];
  while (editor.preview.isPlaying) {
    await new Promise(requestAnimationFrame);
    seen.push(look());
  }
  expect(look()).toEqual([filled, handle]);
  seen.pop();
  expect(seen.some(([shape]) => shape !== filled)).toBe(true);
  expect(seen.some(([, edge]) => edge === handle)).toBe(false);
});

test('whoever may only read chooses text and copies it', async () => {
  await open(shape(2, [100, 100, 300, 100], 'Read me'), '');
  editor.options.readOnly = true;
  click(150, 115);
  press('a', { ctrlKey: true });
  const clipboardData = new DataTransfer();
  window.dispatchEvent(new ClipboardEvent('cut', { clipboardData, cancelable: true }));
  for (const key of ['Delete', 'x', 'Enter']) press(key);
  drag([
    [350, 180],
    [500, 300],
    [600, 400],
  ]);
  expect(clipboardData.getData('text/plain')).toBe('');
  click(150, 115);
  press('a', { ctrlKey: true });
  window.dispatchEvent(new ClipboardEvent('copy', { clipboardData, cancelable: true }));
  expect(clipboardData.getData('text/plain')).toBe('Read me');
  expect([places(), onChange.mock.calls.length]).toEqual([[[100, 100, 300, 100]], 0]);
});

test('a question is opened where text would be written, and goes with its box', async () => {
  await open(shape(2, [100, 10, 300, 50], 'Title'));
  const onBlock = vi.fn();
  editor.options.onBlock = onBlock;
  insertBlock(editor, 'mcq');
  const box = editor.selectedShape ?? -1;
  expect([box, onBlock.mock.calls.length]).toEqual([1, 1]);
  const { x = 0, y = 0 } = editor.scene.shapes[box] ?? {};
  editor.selectShapes([]);
  const place = [x / UNIT + 20, y / UNIT + 20] as const;
  click(...place);
  click(...place);
  const { left, top } = editor.canvas.getBoundingClientRect();
  const at = { clientX: left + place[0], clientY: top + place[1], detail: 2 };
  editor.canvas.dispatchEvent(new MouseEvent('click', at));
  expect([onBlock.mock.calls.length, editor.text?.caret]).toEqual([2, null]);
  press('x');
  press('Enter');
  expect([onBlock.mock.calls.length, editor.text?.caret]).toEqual([3, null]);
  press('Delete');
  expect(blocksNow(editor.core)).toEqual([]);
  editor.undo();
  expect(blocksNow(editor.core)).toHaveLength(1);
});
