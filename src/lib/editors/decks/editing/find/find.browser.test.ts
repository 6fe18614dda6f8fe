import { insertText } from '@dovrane/engines/deck/edit/text/editText.ts';
import { deckOf, slide } from '@dovrane/engines/deck/read/samples/deckOf.ts';
import { afterEach, expect, test } from 'vitest';
import { PresentationEditor } from '../presentationEditor.ts';

let editor: PresentationEditor;
afterEach(() => editor.destroy());

const box = (runs: string) =>
  `<p:sp><p:nvSpPr><p:cNvPr id="2" name="Words"/><p:cNvSpPr/><p:nvPr/></p:nvSpPr><p:spPr>` +
  `<a:xfrm><a:off x="0" y="0"/><a:ext cx="4000000" cy="900000"/></a:xfrm></p:spPr>` +
  `<p:txBody><a:bodyPr/><a:p>${runs}</a:p></p:txBody></p:sp>`;
const run = (text: string, look = '') => `<a:r><a:rPr${look}/><a:t>${text}</a:t></a:r>`;

async function open() {
  const canvas = document.createElement('canvas');
  document.body.replaceChildren(canvas);
  const slides = [
    box(run('A hive', ' b="1"') + run(' and a Hive')),
    box(run('No bees')),
    box(run('The hi', ' i="1"') + run('ve')),
  ].map((shapes) => slide(shapes));
  const bytes = deckOf({ size: [8_000_000, 4_000_000], slides });
  editor = await PresentationEditor.open(canvas, { kind: 'pptx', bytes });
}

const looks = (at: number) =>
  editor.slides
    .of(at)
    .shapes[0]?.paras?.flat()
    .map(({ t, b, i }) => [t, b === 1, i === 1]);

test('what takes the place of words looks like them, on all slides in one step', async () => {
  await open();
  expect([editor.find('hive', true), editor.find('hive')]).toEqual([2, 3]);
  expect(editor.replaceAll('hive', 'house')).toBe(3);
  expect([looks(0), looks(2)]).toEqual([
    [
      ['A house', true, false],
      [' and a house', false, false],
    ],
    [['The house', false, true]],
  ]);
  expect(editor.searchState()).toEqual({ count: 0, index: -1 });
  editor.undo();
  expect(looks(0)?.[0]).toEqual(['A hive', true, false]);
});

test('one by one, it goes on from what was seen, and never replaces what others have changed', async () => {
  await open();
  editor.goto(1);
  editor.find('hive');
  editor.findNext();
  expect([editor.current, editor.searchState()]).toEqual([2, { count: 3, index: 2 }]);
  editor.findNext();
  expect([editor.current, editor.searchState().index]).toEqual([0, 0]);
  // As it comes from somebody else.
  insertText(editor.core, 0, 0, 3, '-');
  expect(editor.replaceCurrent('hive', 'hives')).toBe(false);
  expect(editor.searchState()).toEqual({ count: 2, index: 0 });
  expect(editor.replaceCurrent('hive', 'hives')).toBe(true);
  expect([looks(0)?.[1]?.[0], editor.current]).toEqual([' and a hives', 2]);
});

test('while changes are tracked, old words wait for a decision and are found no more', async () => {
  await open();
  editor.setTracking(true);
  expect(editor.replaceAll('hive', 'house')).toBe(3);
  expect([editor.find('hive'), editor.find('house')]).toEqual([0, 3]);
  editor.resolveAllRevisions(true);
  expect(looks(2)).toEqual([['The house', false, true]]);
});
