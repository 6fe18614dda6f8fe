/*
 * Drives a real editor in the browser with decks built from small pieces of markup, and checks
 * tracked changes, the list made of them, and the anchors of comments. `open` puts a new editor
 * into the shared `editor` variable, which `press`, `words` and `proposed` then use, so it has to
 * be awaited first. Letters proposed for deletion still count in `words`, which is why many
 * expectations look at the text and the proposals together.
 */
import { deckOf, slide } from '@dovrane/engines/deck/read/samples/deckOf.ts';
import { afterEach, beforeAll, expect, test } from 'vitest';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { PresentationEditor } from '../presentationEditor.ts';
import { editorTexts, editorTranslator } from '../texts/editorTexts.ts';
import { createDeckReviewModel } from './deckReviewModel.ts';
import { slideAnchors } from './slideAnchors.ts';

/**
 * Markup sizes are multiples of this, so that the tests can speak of a slide of 1000 by 500 and a
 * box 600 wide.
 */
const UNIT = 9525;
const t = editorTranslator('en');

beforeAll(async () => {
  await speak('en');
  await bringTexts(editorTexts);
});

let editor: PresentationEditor;
// Closes only the editor opened last; a test that opens a second one destroys the first itself.
afterEach(() => editor.destroy());

/**
 * The id also sets the height at which a box stands: 2 starts at 100 and 4 at 200. Each is 100
 * high, so these two do not overlap.
 */
const box = (id: number, ...lines: string[]) =>
  `<p:sp><p:nvSpPr><p:cNvPr id="${id}" name="Box ${id}"/><p:cNvSpPr/><p:nvPr/></p:nvSpPr><p:spPr>` +
  `<a:xfrm><a:off x="${100 * UNIT}" y="${id * 50 * UNIT}"/><a:ext cx="${600 * UNIT}" cy="${100 * UNIT}"/></a:xfrm></p:spPr>` +
  `<p:txBody><a:bodyPr/>${lines.map((line) => `<a:p><a:r><a:t>${line}</a:t></a:r></a:p>`).join('')}</p:txBody></p:sp>`;

async function open(...slides: string[]) {
  const room = document.createElement('div');
  room.style.cssText = 'width: 1004px; height: 504px; overflow: auto';
  const canvas = document.createElement('canvas');
  room.append(canvas);
  document.body.replaceChildren(room);
  const bytes = deckOf({
    size: [1000 * UNIT, 500 * UNIT],
    slides: slides.map((one) => slide(one)),
  });
  editor = await PresentationEditor.open(
    canvas,
    { kind: 'pptx', bytes },
    { author: { name: 'Ada', id: 'a1' } },
  );
}

const press = (...keys: string[]) => {
  for (const key of keys) {
    window.dispatchEvent(new KeyboardEvent('keydown', { key, cancelable: true }));
  }
};
const words = (shape = 0) =>
  (editor.scene.shapes[shape]?.paras ?? [])
    .map((runs) => runs.map((run) => run.t).join(''))
    .join('\n');
const proposed = () => editor.revisions().map(({ kind, text }) => `${kind} ${text}`);

/** With the caret behind so many letters. */
function writeAfter(letters: number) {
  editor.writeIn(0);
  // Home first, so that the count starts at the beginning of the line: 6 in `A wide path` ends up
  // behind `wide`.
  press('Home', ...Array<string>(letters).fill('ArrowRight'));
}

test('typed and deleted letters wait for a decision, each stretch as one change', async () => {
  await open(box(2, 'A wide path'));
  editor.setTracking(true);
  writeAfter(6);
  // Two strokes backwards, `e` and then `d`, make one proposal that reads forwards.
  press('Backspace', 'Backspace');
  expect([words(), ...proposed()]).toEqual(['A wide path', 'delete de']);
  // `y` was itself only proposed, so Backspace really removes it, while `x` and `z` join into one
  // insertion before the struck `de`.
  press('x', 'y', 'Backspace', 'z');
  expect([words(), ...proposed()]).toEqual(['A wixzde path', 'insert xz', 'delete de']);
  // The first two strokes pass over `de`, which is marked already; the third marks the blank
  // behind it. That is why `!` then lands before `path`.
  press('Delete', 'Delete', 'Delete');
  expect([words(), ...proposed()]).toEqual(['A wixzde path', 'insert xz', 'delete de', 'delete  ']);
  press('!');
  expect(words()).toBe('A wixzde !path');
  expect([editor.uiState().tracking, editor.revisionCount()]).toEqual([true, 4]);

  // One step back takes away the whole series of keys. After the redo, refusing everything has to
  // lead to the same text.
  editor.undo();
  expect([words(), ...proposed()]).toEqual(['A wide path']);
  editor.redo();
  editor.resolveAllRevisions(false);
  expect([words(), editor.revisionCount()]).toEqual(['A wide path', 0]);
});

test('what is typed over paragraphs stands before them until somebody accepts it', async () => {
  await open(box(2, 'One', 'Two'));
  editor.setTracking(true);
  writeAfter(1);
  // From behind `O` to behind `Tw`, so the choice takes in the break between the paragraphs.
  editor.text?.choose({ start: { para: 0, byte: 1 }, end: { para: 1, byte: 2 } });
  press('x');
  expect([words(), ...proposed()]).toEqual(['Oxne\nTwo', 'insert x', 'delete neTw']);
  // Saved while the proposals are still open. Reopened below, the file shows the text as if they
  // had been accepted, with nothing left to decide.
  const { bytes } = await editor.toPptx('en');
  const { model } = createDeckReviewModel(
    () => editor,
    t,
    () => {},
  );
  model.resolveAll(true);
  // Accepting removes the paragraph break along with `ne` and `Tw`: `O`, `x` and `o` become one
  // line.
  expect(words()).toBe('Oxo');
  editor.destroy();
  editor = await PresentationEditor.open(document.createElement('canvas'), { kind: 'pptx', bytes });
  expect([words(), editor.revisionCount()]).toEqual(['Oxo', 0]);
});

test('shapes and slides that are to go are listed with the changes, slide by slide', async () => {
  await open(box(2, 'One') + box(4, 'Two'), box(2, 'Three'));
  const { model, notify } = createDeckReviewModel(
    () => editor,
    t,
    () => {},
  );
  model.setTracking(true);
  editor.goto(1);
  editor.writeIn(0);
  // Escape leaves the text, so that Delete is meant for the shape. Pressing it twice still gives a
  // single row for `xThree`.
  press('x', 'Escape', 'Delete', 'Delete');
  editor.deleteSlide();
  editor.goto(0);
  editor.selectShapes([1]);
  press('Delete');
  notify();
  // A proposed deletion leaves the shape in the scene until it is accepted.
  expect(editor.scene.shapes).toHaveLength(2);
  const rows = () => model.revisions().map(({ kindLabel, text }) => `${kindLabel}: ${text}`);
  expect(rows().toSorted()).toEqual([
    'Added: x',
    'Element to delete: Two',
    'Element to delete: xThree',
    'Slide to delete: Slide 2',
  ]);
  expect(model.revisions()[0]).toMatchObject({
    text: 'Two',
    author: { name: 'Ada', id: 'a1' },
    locator: { label: 'Slide 1' },
  });
  // Slide 2 comes last, and within it revisions follow deletions, so the last row is the typed
  // `x`.
  expect(model.revisions().at(-1)?.tone).toBe('insert');
  model.goto(model.revisions().at(-1)?.id ?? '');
  expect([editor.current, editor.textSelection()?.text]).toEqual([1, 'x']);
  // The first row is `Two`, on slide 1: it is accepted and the rest refused. Hence both slides
  // stay and slide 1 keeps one shape.
  model.resolve(model.revisions()[0]?.id ?? '', true);
  model.resolveAll(false);
  expect([editor.slideCount, rows()]).toEqual([2, []]);
  editor.goto(0);
  expect(editor.scene.shapes).toHaveLength(1);
});

test('a comment stays with its words, then with their shape, and is lost with the slide', async () => {
  await open(box(2, 'A wide path') + box(4, 'Two'), box(2, 'Three'));
  const anchors = slideAnchors(editor, t);
  // With nothing chosen, the anchor holds the slide alone.
  expect(anchors.fromSelection?.()).toEqual({ type: 'slide', slideId: editor.slideUid() });
  writeAfter(2);
  editor.text?.choose({ start: { para: 0, byte: 2 }, end: { para: 0, byte: 6 } });
  const anchor = anchors.fromSelection?.() ?? expect.unreachable();
  expect(anchor).toMatchObject({ shapeId: '2', quote: 'wide', range: { occurrence: 0 } });
  const widthNow = () => {
    const place = anchors.resolve(anchor);
    return 'rect' in place ? Math.round(place.rect.width) : undefined;
  };
  const width = widthNow();
  // Letters typed before the words move them along but must not widen the place of the comment.
  press('Home', 'O', 'h', ' ');
  expect(widthNow()).toBe(width);
  editor.goto(1);
  // On another slide the place is merely out of sight, not an orphan.
  expect(anchors.resolve(anchor)).toMatchObject({ visible: false });
  anchors.reveal(anchor);
  expect([editor.current, editor.textSelection()?.text]).toEqual([0, 'wide']);
  // `reveal` has chosen the words, so this deletes them, and the place widens to the box of 600.
  press('Backspace');
  expect(widthNow()).toBe(600);
  editor.deleteSlide();
  expect(anchors.resolve(anchor)).toEqual({ orphan: true });
});
