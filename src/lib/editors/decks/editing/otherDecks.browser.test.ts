import { addBlock } from '@dovrane/engines/deck/edit/learning/blocks.ts';
import { blocksNow } from '@dovrane/engines/deck/edit/now/learningNow.ts';
import { openSample } from '@dovrane/engines/deck/edit/samples/openSample.ts';
import { toPptx } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { loadTogether } from '@dovrane/engines/together/loroInPage.ts';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import type { EditorOptions } from './editorOptions.ts';
import { copySlide } from './input/clipboard.ts';
import type { DeckSource } from './opening/openDeckSource.ts';
import { PresentationEditor } from './presentationEditor.ts';

beforeAll(loadTogether);

const editors: PresentationEditor[] = [];
afterEach(() => editors.splice(0).forEach((editor) => editor.destroy()));

async function open(source: DeckSource, options: EditorOptions) {
  const canvas = document.createElement('canvas');
  document.body.append(canvas);
  const editor = await PresentationEditor.open(canvas, source, options);
  editors.push(editor);
  return editor;
}

const event = (type: 'copy' | 'paste', clipboardData: DataTransfer) =>
  new ClipboardEvent(type, { clipboardData, cancelable: true });

/** Stores files under their names. */
function storeOf(files: Map<string, string>): EditorOptions {
  return {
    async uploadMedia(file) {
      const name = `current/media/${file.name}`;
      files.set(name, await file.text());
      return { ok: true, name };
    },
  };
}

test('a group with a picture and a chart, and a film, come into another deck in one step', async () => {
  const { deck } = openSample();
  const from = await open(
    { kind: 'pptx', bytes: toPptx(deck, 'en') },
    { ...storeOf(new Map()), home: 'here' },
  );
  from.goto(3);
  const chart = from.scene.shapes.findIndex((shape) => shape.chart);
  const picture = from.addImageRef('current/media/bee.png', new TextEncoder().encode('bee'));
  from.selectShapes([chart, picture]);
  from.groupSelected();
  const film = await from.addMediaFile(new File(['film'], 'sea.mp4'), 'video');
  from.selectShapes([...from.scene.shapes.keys()].slice(-3));
  expect(from.selectedShapes).toContain(film);
  const copied = new DataTransfer();
  window.dispatchEvent(event('copy', copied));

  const files = new Map<string, string>();
  const to = await open(
    { kind: 'blank' },
    { ...storeOf(files), mediaOf: (home, name) => `data:,${home} ${name.slice(-7)}` },
  );
  const shapes = () => to.scene.shapes.slice(2);
  to.focusCanvas();
  // Twice at once: the second one stands beside the first.
  window.dispatchEvent(event('paste', copied));
  window.dispatchEvent(event('paste', copied));
  await vi.waitFor(() => expect(shapes()).toHaveLength(6));
  expect(
    shapes().map(({ chart, img, media, groups }) => [!!chart, img, media?.file, groups?.length]),
  ).toEqual(
    [0, 1].flatMap(() => [
      [true, undefined, undefined, 1],
      [false, 'current/media/bee.png', undefined, 1],
      [false, undefined, 'current/media/sea.mp4', undefined],
    ]),
  );
  expect([...files]).toEqual([
    ['current/media/bee.png', 'bee'],
    ['current/media/sea.mp4', 'here sea.mp4'],
  ]);
  const [first, , , second] = shapes();
  expect(second?.x).not.toBe(first?.x);
  to.undo();
  expect(shapes()).toHaveLength(3);
  to.undo();
  expect(shapes()).toHaveLength(0);
  // What was taken back comes again.
  window.dispatchEvent(event('paste', copied));
  await vi.waitFor(() => expect(shapes()).toHaveLength(3));
});

test('a slide is pasted behind the one in sight, here and elsewhere; what is too large leaves its words', async () => {
  const { deck } = openSample();
  const onWordsOnly = vi.fn();
  const from = await open({ kind: 'pptx', bytes: toPptx(deck, 'en') }, { onWordsOnly });
  const copied = new DataTransfer();
  copySlide(from, event('copy', copied), from.slideUid(1));
  from.focusCanvas();
  window.dispatchEvent(event('paste', copied));
  expect([from.current, from.slideNames().slice(0, 3)]).toEqual([1, ['Plan', 'Beds', 'Beds']]);

  const to = await open({ kind: 'blank' }, {});
  to.focusCanvas();
  window.dispatchEvent(event('paste', copied));
  await vi.waitFor(() => expect([to.current, to.slideNames()[1]]).toEqual([1, 'Beds']));
  to.undo();
  expect(to.slideCount).toBe(1);

  from.addImageRef('current/media/sky.png', new Uint8Array(21 * 1024 * 1024));
  from.focusCanvas();
  expect(onWordsOnly).not.toHaveBeenCalled();
  const large = new DataTransfer();
  copySlide(from, event('copy', large), from.slideUid());
  expect(onWordsOnly).toHaveBeenCalledOnce();
  to.focusCanvas();
  window.dispatchEvent(event('paste', large));
  expect(to.scene.shapes.at(-1)?.paras?.[0]?.[0]?.t).toBe('Beds');
});

test('a picture that only a question shows comes along, also when it has to be fetched', async () => {
  const { deck } = openSample();
  const from = await open({ kind: 'pptx', bytes: toPptx(deck, 'en') }, { home: 'here' });
  const members = { imageSrc: 'current/media/hive.png' };
  from.edit((core) => addBlock(core, `${from.slideUid(1)}/2`, 'imageHotspot', members));
  const copied = new DataTransfer();
  copySlide(from, event('copy', copied), from.slideUid(1));

  const files = new Map<string, string>();
  const to = await open(
    { kind: 'blank' },
    { ...storeOf(files), mediaOf: (home, name) => `data:,${home} ${name.slice(-8)}` },
  );
  to.focusCanvas();
  window.dispatchEvent(event('paste', copied));
  await vi.waitFor(() => expect(blocksNow(to.core)).toMatchObject([members]));
  expect([...files]).toEqual([['current/media/hive.png', 'here hive.png']]);
});

test('what is to be deleted stays behind, as it does in files', async () => {
  const { deck } = openSample();
  const from = await open({ kind: 'pptx', bytes: toPptx(deck, 'en') }, {});
  from.goto(1);
  from.setTracking(true);
  from.selectShapes([0]);
  from.deleteShape();
  from.selectShapes([0, 1]);
  const copied = new DataTransfer();
  window.dispatchEvent(event('copy', copied));
  const to = await open({ kind: 'blank' }, {});
  const before = to.scene.shapes.length;
  to.focusCanvas();
  window.dispatchEvent(event('paste', copied));
  await vi.waitFor(() => expect(to.scene.shapes).toHaveLength(before + 1));
  expect(to.scene.shapes.at(-1)?.paras?.[1]?.[0]?.t).toBe('A path');
});
