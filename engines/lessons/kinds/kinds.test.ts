import { expect, test } from 'vitest';
import { readBlock, type InteractiveKind } from './blockKinds.ts';
import { faultsOf } from './faults.ts';

test('a stored block is read with all that its kind has', () => {
  const stored = { question: 'Where?', spots: [{ x: 'left' }, { y: 20 }], showHints: 0, other: 1 };
  expect(readBlock('imageHotspot', stored)).toMatchObject({
    question: 'Where?',
    spots: [
      { x: 0, y: 500, radius: 100 },
      { x: 500, y: 20, radius: 100 },
    ],
    options: [],
    points: 1,
    showHints: false,
  });
  const { statements } = readBlock('likert', { statements: [{ text: 'a' }, { id: 'own' }] });
  expect(statements.map(({ id }) => id)).toEqual(['s1', 'own']);
  expect(readBlock('survey', { mode: 'other', options: 'none' })).toMatchObject({
    mode: 'single',
    options: [],
  });
});

const yes = { text: 'a', correct: 1 };
const blanks = [{ id: 'b', correct: ['x'] }];

test.each<[InteractiveKind, object, string[]]>([
  ['mcq', { options: [yes] }, []],
  ['mcq', { options: [{ text: ' ', correct: 1 }] }, ['noneRight']],
  ['mcq', { options: [yes, yes] }, ['severalRight']],
  ['mcq', { options: [yes, yes], multiple: 1 }, []],
  ['hotText', { template: '{{a}} b', correctTokens: ['b'] }, ['noneRight']],
  ['fillBlank', { template: 'a', blanks }, ['noBlank']],
  ['fillBlank', { template: '{{b}} {{c}}', blanks }, ['blankWithoutAnswer']],
  ['dragDrop', { items: [{}], categories: [{ label: 'a', acceptIds: ['i1'] }] }, []],
  [
    'dragDrop',
    { items: [{}, {}], categories: [{ label: 'a', acceptIds: ['i1'] }] },
    ['itemWithoutCategory'],
  ],
  ['dragDrop', { items: [{}], categories: [{ acceptIds: ['i1'] }] }, ['groupWithoutName']],
  ['quiz', { questions: [{ options: [yes, yes] }] }, ['severalRight']],
  ['quiz', { questions: [{ options: [yes, {}] }] }, ['fewAnswers']],
  ['survey', { options: [yes] }, ['fewAnswers']],
  ['survey', { mode: 'openText' }, []],
  ['sliderQuiz', { correctValue: 101 }, ['outOfScale']],
  ['sliderQuiz', { min: 5, max: 5 }, ['noScale']],
  ['sliderQuiz', { step: 10, correctValue: 15, tolerance: 4 }, ['outOfReach']],
  ['sliderQuiz', { step: 10, correctValue: 15, tolerance: 5 }, []],
  ['likert', { scaleMin: 5 }, ['noScale']],
  ['flipCard', {}, []],
])('%s with %o has the faults %o', (kind, stored, faults) => {
  expect(faultsOf(kind, stored)).toEqual(faults);
});
