import { chaptersNow } from '@dovrane/engines/deck/edit/learning/chapters.ts';
import { openSample } from '@dovrane/engines/deck/edit/samples/openSample.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { beforeAll, expect, test } from 'vitest';
import type { EditorTranslator } from '../texts/editorTexts.ts';
import { rebuildChapters, startChapter, startsOf } from './chapters.ts';

beforeAll(startTogether);

const t: EditorTranslator = (key, ...params) => `${key} ${JSON.stringify(params)}`;

test('chapters go up to the next one, and one that begins here already is meant', () => {
  const { deck } = openSample();
  const editor = {
    slideCount: deck.slideCount(),
    current: 1,
    chapters: () => chaptersNow(deck),
    edit: <Answer>(act: (core: typeof deck, slide: number) => Answer) => act(deck, editor.current),
  };
  const shown = () => editor.chapters().map(({ name, slides, intro }) => [name, slides, intro]);

  const first = startChapter(editor, t, { name: 'Beds', intro: 2 });
  editor.current = 3;
  startChapter(editor, t, { name: 'Harvest', intro: 0 });
  expect(shown()).toEqual([
    ['Beds', [1, 2], 2],
    ['Harvest', [3], undefined],
  ]);
  editor.current = 1;
  expect(startChapter(editor, t)).toBe(first);
  expect(shown()[0]).toEqual(['Beds', [1, 2], 2]);

  const [beds, harvest] = startsOf(editor.chapters());
  if (!beds || !harvest) expect.unreachable();
  rebuildChapters(editor, editor.chapters(), [harvest, { ...beds, start: 3 }]);
  expect(shown()).toEqual([['Beds', [3], undefined]]);
  rebuildChapters(editor, editor.chapters(), []);
  expect(shown()).toEqual([]);
});
