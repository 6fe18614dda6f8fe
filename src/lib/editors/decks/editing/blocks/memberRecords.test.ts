import { blocksNow } from '@dovrane/engines/deck/edit/now/learningNow.ts';
import { openSample } from '@dovrane/engines/deck/edit/samples/openSample.ts';
import { readBlock } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import { startTogether } from '@dovrane/engines/together/loroInNode.ts';
import { beforeAll, expect, test } from 'vitest';
import {
  encodeDragDrop,
  encodeFillBlank,
  normaliseDragDrop,
  normaliseImageHotspot,
  normaliseLikert,
  normaliseQuiz,
  normaliseScenario,
  normaliseSurvey,
} from './memberRecords.ts';

beforeAll(startTogether);

test('what is packed for a deck comes back from it, without empty answers and without signs', () => {
  const { deck, keys } = openSample();
  const blanks = [
    {
      id: 'b1',
      correct: ['Seine', '', 'the \u001ESeine'],
      caseSensitive: false,
      dropdown: true,
      options: ['Rhine', ''],
    },
  ];
  const gaps = deck.addInteractive(`${keys()[0]}/2`, 'fillBlank');
  deck.updateFillBlank(
    gaps,
    ...encodeFillBlank({ template: 'On the {{b1}}', blanks, points: 2.6 }),
  );
  const groups = deck.addInteractive(`${keys()[1]}/2`, 'dragDrop');
  const items = [{ id: 'i1', text: 'Carp', image: 'carp\u001F.png', alt: '' }];
  const categories = [{ id: 'c1', label: 'Water', acceptIds: ['i1', ''] }];
  deck.updateDragDrop(groups, ...encodeDragDrop({ items, categories, points: -2 }));
  const [one, other] = blocksNow(deck);
  expect(readBlock('fillBlank', one)).toMatchObject({
    template: 'On the {{b1}}',
    blanks: [{ ...blanks[0], correct: ['Seine', 'the Seine'], options: ['Rhine'] }],
    points: 3,
  });
  expect(readBlock('dragDrop', other)).toMatchObject({
    items: [{ id: 'i1', image: 'carp.png' }],
    categories: [{ acceptIds: ['i1'] }],
    points: 0,
  });
  expect(encodeFillBlank({ points: -2 })[2]).toBe(-2);
});

test.each([
  [normaliseLikert, {}, { scaleMax: 5, statements: [{ id: 's1', text: '' }] }],
  [
    normaliseLikert,
    { statements: [{ text: 'a' }, { id: 'x' }] },
    { statements: [{ id: 's1' }, { id: 'x' }] },
  ],
  [normaliseQuiz, { questions: 'none' }, { role: 'none', questions: [{ id: '', options: [] }] }],
  [normaliseScenario, { scored: '1' }, { scored: true, scenes: [{ choices: [] }] }],
  [
    normaliseDragDrop,
    {},
    { points: 1, items: [{ id: 'i1' }], categories: [{ id: 'c1', acceptIds: [] }] },
  ],
  [normaliseSurvey, { mode: 'shout' }, { mode: 'single', options: [{ text: '', value: '' }] }],
  [
    normaliseImageHotspot,
    { spots: [{ x: 'here' }, {}], options: [{ correct: 1, feedback: 'Yes' }] },
    {
      showHints: true,
      spots: [
        { x: 0, y: 500, radius: 100, correct: true, feedback: 'Yes' },
        { x: 500, correct: false, feedback: '' },
      ],
    },
  ],
])('%o opens a stored block whole', (normalise, stored, whole) => {
  expect(normalise('q', stored)).toMatchObject({ id: 'q', ...whole });
});
