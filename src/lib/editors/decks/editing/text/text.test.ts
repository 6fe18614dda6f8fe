/*
 * Tests the text editor on small decks built in memory, from typing and looks to pointer hits,
 * line moves and fitting shapes to their text. `write` makes a deck of one slide and hands out
 * helpers that share one core and one editor; tests set a caret, act through keys or methods, and
 * compare the scene read back from the core. The last test needs no deck, as it calls
 * `fittedFrame` directly.
 */
import { CrdtPresentation } from '@dovrane/engines/deck/crdtPresentation.ts';
import { deckOf, slide } from '@dovrane/engines/deck/read/samples/deckOf.ts';
import { shapeWith } from '@dovrane/engines/deck/read/text/samples/slideOf.ts';
import type { SceneShape, SlideScene } from '@dovrane/engines/deck/scene.ts';
import { engineWith } from '@dovrane/engines/text/samples/enginesInTests.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { beforeAll, expect, it } from 'vitest';
import type { EditedSlide, SlideView } from '../slideView.ts';
import { CanvasTextEditor } from './canvasTextEditor.ts';
import { fittedFrame } from './fitToText.ts';

beforeAll(startTogether);

const layout = engineWith();
/** A pixel to the point. */
const SCALE = 1 / 12_700;
/**
 * The shape is 300 by 100 points, and with this file's SCALE as many pixels; `y` is in points too.
 */
const place = (y: number, more = '') =>
  `<p:spPr><a:xfrm${more}><a:off x="0" y="${y * 12_700}"/><a:ext cx="3810000" cy="1270000"/></a:xfrm></p:spPr>`;
const run = (text: string, look = '') => `<a:r><a:rPr sz="2000" ${look}/><a:t>${text}</a:t></a:r>`;
const p = (...runs: string[]) => `<a:p>${runs.join('')}</a:p>`;
/**
 * Without insets at the left and top, text begins exactly at the corner of the shape, which the
 * pointer test counts on.
 */
const box = (paragraphs: string, at = place(0), body = '') =>
  shapeWith(paragraphs, '', `<a:bodyPr lIns="0" tIns="0">${body}</a:bodyPr>`).replace(
    '<p:spPr/>',
    at,
  );

/** A slide with a caret, and what somebody does there. */
function write(...shapes: string[]) {
  const core = CrdtPresentation.fromPptx(
    deckOf({ slides: [slide(shapes.join(''))], size: [12_192_000, 6_858_000] }),
  );
  const text = new CanvasTextEditor(layout);
  // Parsed anew on each call, so that a view taken after an edit shows the deck as it then is.
  const scene = (): SlideScene => JSON.parse(core.slideJson(0));
  const view = (): SlideView => [scene(), 960, 540, SCALE];
  const on = (): EditedSlide => [core, 0, ...view()];
  const at = (para: number, byte: number, shape = 0) => (text.caret = { shape, para, byte });
  const choose = (...[start, end]: [[number, number], [number, number]]) => {
    // The caret goes to the start and the old anchor is dropped; otherwise the extending move
    // would keep that anchor instead of the start.
    at(...start);
    text.anchor = null;
    text.moveTo({ para: end[0], byte: end[1] }, true);
  };
  const press = (keys: string) => {
    // The key is the last part: "Control+b" gives "b" with Control held.
    const [key = '', ...held] = keys.split('+').toReversed();
    const event = {
      key,
      ctrlKey: held.includes('Control'),
      shiftKey: held.includes('Shift'),
      altKey: false,
      metaKey: false,
    };
    return text.handleKey(...on(), event);
  };
  /** Its paragraphs, with "|" at the caret. */
  const written = (shape = 0) =>
    (scene().shapes[shape]?.paras ?? []).map((runs, para) => {
      // Carets count UTF-8 bytes, so the text is cut as bytes and decoded afterwards.
      const bytes = new TextEncoder().encode(runs.map(({ t }) => t).join(''));
      const { caret } = text;
      if (caret?.shape !== shape || caret.para !== para) return new TextDecoder().decode(bytes);
      const parts = [bytes.slice(0, caret.byte), bytes.slice(caret.byte)];
      return parts.map((part) => new TextDecoder().decode(part)).join('|');
    });
  return { core, text, view, on, at, choose, press, written, scene };
}

it('writes, splits and joins paragraphs, letter by letter whatever their bytes', () => {
  // "Café" takes 5 bytes, as "é" has two, so the caret starts behind it. After the split, the
  // second ArrowRight must pass the four bytes of the emoji in one step.
  const { at, press, written } = write(box(p(run('Café 😀')) + p(run('End'))));
  at(0, 5);
  for (const key of ['é', 'Enter', 'ArrowRight', 'ArrowRight', 'x']) press(key);
  expect(written()).toEqual(['Caféé', ' 😀x|', 'End']);
  // The first two keys remove "x" and the emoji; Backspace at the start of a paragraph and Delete
  // at the end of one then join neighbours.
  for (const key of ['Backspace', 'Backspace', 'Home', 'Backspace', 'End', 'Delete']) press(key);
  expect(written()).toEqual(['Caféé |End']);
  press('Shift+Enter');
  expect(written()).toEqual(['Caféé \v|End']);
  at(0, 0);
  // At the very start there is nothing to take away, and the answer is "moved" rather than
  // "edited".
  expect(press('Backspace')).toBe('moved');
  expect(press('ArrowUp')).toBeNull();
});

it('replaces what is chosen across paragraphs, in the look of its first letters', () => {
  const { choose, press, written, scene, text, view } = write(
    box(p(run('One '), run('two', 'b="1"')) + p(run('three')) + p(run('four'))),
  );
  // The range starts at byte 4, right before the bold "two", so what is typed becomes bold; "o"
  // follows "T" into the same run.
  choose([0, 4], [2, 2]);
  expect(text.selectedText(...view())).toBe('two\nthree\nfo');
  press('T');
  press('o');
  expect(written()).toEqual(['One To|ur']);
  expect(scene().shapes[0]?.paras?.[0]?.map(({ t, b = 0 }) => [t, b])).toEqual([
    ['One ', 0],
    ['To', 1],
    ['ur', 0],
  ]);
});

it('gives all chosen letters a look, and takes it from them when all have it', () => {
  const { choose, press, on, text, view, scene } = write(
    box(p(run('plain '), run('bold', 'b="1"')) + p(run('more'))),
  );
  const looks = () =>
    scene()
      .shapes[0]?.paras?.flat()
      .map(({ t, b = 0 }) => [t, b]);
  // The range cuts "plain " after "pla"; "in " becomes bold and then forms one run with "bold". As
  // some chosen letters were plain, the first press gives the look, and the second takes it away.
  choose([0, 3], [1, 2]);
  expect(press('Control+b')).toBe('edited');
  expect(looks()).toEqual([
    ['pla', 0],
    ['in bold', 1],
    ['mo', 1],
    ['re', 0],
  ]);
  press('Control+b');
  expect(looks()?.every(([, bold]) => bold === 0)).toBe(true);
  text.applyFontSize(...on(), 31.5);
  expect(text.selectionFontSize(...view())).toBe(31.5);
  text.clearAnchor();
  // With nothing chosen there are no letters to change, which is not reported as an edit.
  expect(text.applyFormat(...on(), 'italic')).toBe('moved');
});

it('finds the place under a pointer, on the shape on top, also when it is turned', () => {
  const turned = place(200, ' rot="5400000"');
  const { text, view, at } = write(
    box(p(run('Below'))),
    box(p(run('Above'))),
    box(p(run('Turned')), turned),
  );
  const [first] = text.shapeParas(1, ...view());
  const middle = (first?.y ?? 0) + (first?.h ?? 0) / 2;
  const hit = (x: number, y: number, shape: number | null = null, least = 0) =>
    text.pointerDown(...view(), x, y, shape, least) ? text.caret?.shape : undefined;
  // Shapes 0 and 1 lie in the same place, and the later one wins. Two pixels beside the paragraph
  // still count, three don't, and above it there is no such margin.
  expect([hit(-2, middle), hit(-3, middle), hit(5, -1)]).toEqual([1, undefined, undefined]);
  // Asking for shape 0 reaches below the top one; a least shape of 1 then rules it out.
  expect([hit(5, middle, 0), hit(5, middle, 0, 1)]).toEqual([0, undefined]);
  // A quarter to the right about its middle, the first letters stand at the top of its right edge.
  at(0, 0, 2);
  // The middle is (150, 250). The corner (0, 200) lies 150 left of it and 50 above, which the
  // quarter turn makes 50 right and 150 above: (200, 100).
  expect(text.caretOnCanvas(...view())).toMatchObject({ x: 200, y: 100 });
  at(0, 4, 2);
  const { x = 0, y = 0 } = text.caretOnCanvas(...view()) ?? {};
  // Lines now run downwards with their height reaching left, so 5 pixels to the left is inside the
  // line. The hit comes first in the array because it sets the caret that is read next.
  expect([hit(x - 5, y), text.caret?.byte]).toEqual([2, 4]);
  // Dragging back up to y 100 reaches the first letter, while the other end stays where the press
  // began, at byte 4.
  text.pointerMove(...view(), x - 5, 100);
  expect(text.selectedText(...view())).toBe('Turn');
});

it('finds its place again by what the deck knows, after others have written before it', () => {
  const { core, text, view, at, written } = write(
    box(p(run('Other'))),
    box(p(run('Ça'), run('va'))),
  );
  // Byte 4 is behind "Çav", as "Ç" takes two bytes, but the deck counts it as 3 characters. Both
  // runs look alike and count as one, number 1 on the slide.
  at(0, 4, 1);
  const place = text.caretRunChar(...view());
  expect(place).toEqual({ run: 1, char: 3 });
  // Splitting "Other" adds a run before the caret's, so its run number goes from 1 to 2.
  core.splitParagraph(0, 0, 2);
  text.setCaretFromRunChar(...view(), 2, 3);
  expect(written(1)).toEqual(['Çav|a']);
});

it('goes up and down by the lines that one sees, and keeps its column', () => {
  const long = 'Words that go on for so long that they need more than one line of this box';
  const { text, view, at } = write(box(p(run(long)) + p(run('i')) + p(run(long))));
  at(0, 20);
  const x = () => text.caretOnCanvas(...view())?.x ?? 0;
  const column = x();
  const columns: number[] = [];
  // The way down crosses the paragraph with just "i", where the caret is pushed to the left; it
  // must come back to about its first column in the last paragraph.
  while (text.caret?.para !== 2) {
    text.moveLine(1, false, ...view());
    columns.push(x());
  }
  expect(Math.abs(x() - column)).toBeLessThan(8);
  expect(Math.min(...columns)).toBeLessThan(10);
  text.selectLine(...view());
  expect(long.startsWith(text.selectedText(...view()))).toBe(true);
  expect(text.selectedText(...view()).length).toBeLessThan(long.length);
});

// Byte 5 lies inside "café", byte 3 right behind "one", and byte 2 between two blanks, where no
// word touches it.
it.each([
  ['a word with accents', 'un café noir', 5, 'café'],
  ['the word before the caret', 'one two', 3, 'one'],
  ['nothing between blanks', 'a  b', 2, ''],
])('a double click chooses %s', (_, words, byte, chosen) => {
  const { text, view, at } = write(box(p(run(words))));
  at(0, byte);
  text.selectWord(...view());
  expect(text.selectedText(...view())).toBe(chosen);
});

it('pastes lines as paragraphs, and says how large letters are drawn', () => {
  const small = '<a:normAutofit fontScale="90000"/>';
  const { text, on, at, written, view } = write(box(p(run('Start end')), place(0), small));
  at(0, 6);
  // Two breaks in a row leave an empty paragraph between, and "end" moves behind the last pasted
  // line.
  expect(text.insertAtCaret(...on(), 'one\n\nthrée ')).toBe('edited');
  expect(written()).toEqual(['Start one', '', 'thrée |end']);
  // Letters of 20 points at 90% are drawn at 18, which is the size reported.
  expect(text.selectionFontSize(...view())).toBe(18);
  text.selectAll(...view());
  text.applyFontSize(...on(), 36);
  expect(text.selectionFontSize(...view())).toBe(36);
});

it('makes a shape as large as its text, from the edge at which that begins', () => {
  const fitted = (more: Partial<SceneShape>) => {
    const place = fittedFrame(
      {
        id: 2,
        x: 0,
        y: 1_270_000,
        w: 3_810_000,
        h: 1_270_000,
        ins: [0, 0, 0, 0],
        paras: [[{ t: 'One', sz: 2000 }], [{ t: 'Two', sz: 2000 }]],
        ...more,
      },
      layout,
    );
    return place && Object.values(place).map(Math.round);
  };
  // Two lines of 20 points at 1.2 times their size, in EMU: 609,600.
  const high = 2 * 1.2 * 20 * 12_700;
  expect(fitted({})).toEqual([0, 1_270_000, 3_810_000, high, 0]);
  // The bottom edge stays at 2,540,000, so the top moves down to 1,930,400.
  expect(fitted({ anchor: 'bottom' })?.[1]).toBe(2 * 1_270_000 - high);
  // A shape that already fits gets no frame, since a change under 12,700 EMU is ignored.
  expect(fitted({ h: high })).toBeUndefined();
  // Lines that end nowhere make it as wide as they are, about their middle when they are centred.
  const [left = 0, , wide = 0] = fitted({ wrap: 0, pa: [1, 1] }) ?? [];
  expect(wide).toBeLessThan(50 * 12_700);
  expect(left + wide / 2).toBeCloseTo(1_905_000, -1);
  // Turned to the right, the text begins at the right edge, which stays.
  const [x = 0, y = 0] = fitted({ rot: 5_400_000 }) ?? [];
  // The frame is stored unturned, so its middle is compared: half the new height to the right of
  // it must lie the old right edge, 2,540,000, at an unchanged height of 1,905,000.
  expect([x + 1_905_000 + high / 2, y + high / 2]).toEqual([1_905_000 + 635_000, 1_905_000]);
});
