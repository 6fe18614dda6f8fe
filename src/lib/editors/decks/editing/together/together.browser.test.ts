import { CrdtPresentation } from '@dovrane/engines/deck/crdtPresentation.ts';
import { deckOf, slide } from '@dovrane/engines/deck/read/samples/deckOf.ts';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { PresentationEditor } from '../presentationEditor.ts';
import { DeckRoom } from './deckRoom.svelte.ts';

/** A slide of 1000 by 500 pixels, so that places on it are those of the pointer. */
const UNIT = 9525;
const shape = (id: number, x: number, text: string) =>
  `<p:sp><p:nvSpPr><p:cNvPr id="${id}" name=""/><p:cNvSpPr/><p:nvPr/></p:nvSpPr><p:spPr>` +
  `<a:xfrm><a:off x="${x * UNIT}" y="0"/><a:ext cx="${200 * UNIT}" cy="${200 * UNIT}"/></a:xfrm>` +
  `<a:prstGeom prst="rect"><a:avLst/></a:prstGeom></p:spPr>` +
  `<p:txBody><a:bodyPr/><a:p><a:r><a:t>${text}</a:t></a:r></a:p></p:txBody></p:sp>`;

let ada: PresentationEditor;
let bo: CrdtPresentation;

beforeEach(async () => {
  const room = document.createElement('div');
  room.style.cssText = 'width: 1004px; height: 504px';
  const canvas = document.createElement('canvas');
  room.append(canvas);
  document.body.replaceChildren(room);
  const slides = [slide(shape(2, 0, 'Bees') + shape(3, 400, 'Honey')), slide(shape(2, 0, 'Wax'))];
  const bytes = deckOf({ size: [1000 * UNIT, 500 * UNIT], slides });
  ada = await PresentationEditor.open(canvas, { kind: 'pptx', bytes });
  bo = CrdtPresentation.fromPptx(bytes);
  bo.slideJson(0);
});
afterEach(() => {
  ada.destroy();
  bo.free();
});

const hear = (lands?: () => boolean) =>
  ada.applyCollabOps(bo.exportUpdatesFrom(ada.collabVersion()), lands);
const texts = () =>
  ada.scene.shapes.map(({ paras = [] }) =>
    paras
      .flat()
      .map(({ t }) => t)
      .join(''),
  );

test('the caret stays with its letter, and what came from others is not told again', () => {
  ada.writeIn(0);
  ada.text?.moveTo({ para: 0, byte: 2 });
  bo.insertText(0, 0, 0, 'Queen ');
  const [first = ''] = JSON.parse(bo.slideKeys());
  bo.moveSlide(first, bo.slideUid(1));
  expect(hear()).toBe('changed');
  expect([ada.current, texts()[0], ada.text?.caret?.byte]).toEqual([1, 'Queen Bees', 8]);
  expect(ada.collabDelta()).toBeNull();
  ada.editText((text, on) => text.replaceSelected(...on, 'e'));
  expect(texts()[0]).toBe('Queen Beees');
  expect(ada.collabDelta()).toHaveLength(1);
});

test('whoever is in the middle of a word goes on in it, though others have written behind its beginning', () => {
  // By their numbers it is decided who comes first.
  ada.core.document.loro.setPeerId(2n ** 60n + 1n);
  bo.document.loro.setPeerId(2n ** 60n);
  const type = (letters: string) =>
    ada.editText((text, on) => text.replaceSelected(...on, letters));
  ada.writeIn(0);
  ada.text?.moveTo({ para: 0, byte: 4 });
  type(' hu');
  bo.importUpdates(ada.core.document.copy());
  bo.slideJson(0);
  type('m');
  bo.insertText(0, 0, 7, ' loudly');
  bo.insertText(0, 0, 0, 'Wild ');
  hear();
  type('!');
  expect(texts()[0]).toBe('Wild Bees hum! loudly');
});

test('whoever is at the end of a line begins behind the word that somebody else is still writing there', () => {
  ada.writeIn(0);
  bo.insertText(0, 0, 4, ' hu');
  hear();
  ada.text?.moveTo({ para: 0, byte: 7 });
  bo.insertText(0, 0, 7, 'm');
  hear();
  ada.editText((text, on) => text.replaceSelected(...on, ' loudly'));
  expect(texts()[0]).toBe('Bees hum loudly');
});

test('slides stand still while an agent writes, and whoever edits then edits what is there now', () => {
  bo.deleteShape(0, 0);
  hear(() => true);
  expect([texts(), ada.uiState().landing]).toEqual([['Bees', 'Honey'], true]);
  bo.addSlideAfter('');
  hear(() => true);
  expect(ada.slideCount).toBe(2);
  ada.releaseRun();
  expect([texts(), ada.slideCount, ada.current]).toEqual([['Honey'], 3, 1]);
  expect(ada.uiState().landing).toBe(false);
});

test('what is dragged stays in the hand’s last place, in the shape that it was', () => {
  const point = (type: string, x: number) => {
    const { left, top } = ada.canvas.getBoundingClientRect();
    const at = { clientX: left + x, clientY: top + 190, pointerId: 1, pointerType: 'mouse' };
    ada.canvas.dispatchEvent(new PointerEvent(type, { ...at, isPrimary: true, bubbles: true }));
  };
  ada.selectShapes([1]);
  point('pointerdown', 500);
  point('pointermove', 560);
  expect(ada.input.isBusy).toBe(true);
  bo.deleteShape(0, 0);
  hear();
  expect(ada.input.isBusy).toBe(false);
  expect(ada.scene.shapes.map(({ id, x = 0 }) => [id, Math.round(x / UNIT)])).toEqual([[3, 460]]);
});

test('others are seen with their slide and caret, and told of once when they come', () => {
  bo.slideJson(0);
  const anchor = bo.cursorAnchor(0, 1, 3) ?? new Uint8Array();
  const come = () => bo.setPresenceAnchor(0, anchor, 'Bo', '#1971c2');
  expect([ada.applyPresence(come()), ada.applyPresence(come())]).toEqual([true, false]);
  expect(ada.peers()).toMatchObject([{ name: 'Bo', color: '#1971c2', slide: 0 }]);
  expect(ada.remoteCursors()).toMatchObject([{ run: 1, char: 3, name: 'Bo' }]);
  ada.goto(1);
  expect(ada.remoteCursors()).toEqual([]);
});

test('what the file has and the room does not is still kept', () => {
  const nothing = () => {};
  const room = new DeckRoom({
    artifactId: crypto.randomUUID(),
    // It takes a while.
    files: { syncToken: () => new Promise(nothing) },
    identity: () => undefined,
    editor: () => ada,
    syncUi: nothing,
    onMoved: nothing,
    onOther: nothing,
    onBack: nothing,
    onAhead: nothing,
  });
  room.enter();
  ada.writeIn(0);
  ada.editText((text, on) => text.replaceSelected(...on, 's'));
  room.wasStored();
  expect(room.hasUnstored).toBe(true);
  room.leave();
});
