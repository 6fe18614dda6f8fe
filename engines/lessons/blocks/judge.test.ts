import { expect, test } from 'vitest';
import { newBlockState, type BlockAnswer } from './answers.ts';
import { blockOf } from './block.ts';
import { blockText } from './blockText.ts';
import { feedbackOf, isAnswered, isGradedBlock, judge } from './judge.ts';
import { firstOrder, offeredPairs, shownOptions } from './shownOrder.ts';

type Given = Partial<BlockAnswer>;
const options = (...right: number[]) =>
  [1, 1, 1, 1].map((_, at) => ({ text: `${at}`, correct: right.includes(at) ? 1 : 0 }));
const judged = (kind: string, data: object, answer: Given) =>
  judge(blockOf({ id: 'b', kind, ...data }), { ...newBlockState(), ...answer }, 'seed');

const blank = (correct: string[], more = {}) => ({
  template: 'On the {{ b1 }}.',
  blanks: [{ id: 'b1', correct, ...more }],
});
const two = {
  pairs: [
    { left: 'a', right: 'A' },
    { left: 'b', rightImage: 'b.png' },
  ],
};
const sorted = {
  items: [{ text: 'x' }, { text: 'y' }],
  categories: [{ acceptIds: ['i1'] }, { acceptIds: ['i1', 'i2'] }],
};
const words = { template: 'The {{cat}} {{sleeps}} on the {{mat}}', correctTokens: [' cat', 'mat'] };

test.each<[string, string, object, Given, string | undefined]>([
  [
    'both right options',
    'mcq',
    { options: options(0, 2), multiple: 1 },
    { selected: [2, 0] },
    'correct',
  ],
  ['one of two', 'mcq', { options: options(0, 2), multiple: 1 }, { selected: [0] }, 'incorrect'],
  [
    'a wrong one too',
    'mcq',
    { options: options(0), multiple: 1 },
    { selected: [0, 1] },
    'incorrect',
  ],
  ['where none is right', 'mcq', { options: options() }, { selected: [1] }, 'incorrect'],
  ['nothing chosen', 'mcq', { options: options(0) }, {}, undefined],
  ['a false statement', 'trueFalse', { correct: '0' }, { selected: [1] }, 'correct'],
  [
    'an estimate near enough',
    'sliderQuiz',
    { correctValue: 50, tolerance: 2 },
    { number: 48 },
    'correct',
  ],
  ['tenths', 'sliderQuiz', { correctValue: 0.3, tolerance: 0.1 }, { number: 0.2 }, 'correct'],
  ['one that never moved', 'sliderQuiz', { min: 5, correctValue: 5 }, {}, 'correct'],
  [
    'a blank as phones write it',
    'fillBlank',
    blank(["l'eau"]),
    { texts: { b1: ' L’eau ' } },
    'correct',
  ],
  [
    'accents in two signs',
    'fillBlank',
    blank(['\u00e9té']),
    { texts: { b1: 'e\u0301té' } },
    'correct',
  ],
  [
    'small letters',
    'fillBlank',
    blank(['Paris'], { caseSensitive: 1 }),
    { texts: { b1: 'paris' } },
    'incorrect',
  ],
  ['a blank that accepts nothing', 'fillBlank', blank([' ']), {}, 'incorrect'],
  ['no blank', 'fillBlank', { template: 'None' }, {}, 'incorrect'],
  ['a picture on the right', 'matching', two, { matches: { 0: 'A', 1: 'b.png' } }, 'correct'],
  ['a picture without answer', 'matching', two, { matches: { 0: 'A' } }, 'incorrect'],
  ['an order', 'sorting', sorted, { order: ['i1', 'i2'] }, 'correct'],
  ['an order nobody has touched', 'sorting', sorted, {}, 'incorrect'],
  [
    'items in their categories',
    'dragDrop',
    sorted,
    { categories: { i1: 'c2', i2: 'c2' } },
    'correct',
  ],
  ['one left over', 'dragDrop', sorted, { categories: { i1: 'c1', i2: '' } }, 'incorrect'],
  ['words of a text', 'hotText', words, { selected: [0, 2] }, 'correct'],
])('%s', (_, kind, data, answer, result) => {
  expect(judged(kind, data, answer)).toBe(result);
});

test('a bank of options shows a right one, and the same at each visit', () => {
  const bank = { id: 'b', kind: 'mcq', options: options(3), sampleN: 2, shuffle: 1 };
  for (const seed of ['1', '2', '3', '4', '5', '6']) {
    const shown = shownOptions(blockOf(bank), seed);
    expect(shown).toHaveLength(2);
    expect(shown).toContain(3);
    expect(shownOptions(blockOf({ ...bank }), seed)).toEqual(shown);
  }
  const several = new Set(
    ['1', '2', '3', '4', '5', '6'].map((seed) => `${shownOptions(blockOf(bank), seed)}`),
  );
  expect(several.size).toBeGreaterThan(2);
});

test('no order tells the answer', () => {
  const items = [{ text: 'x' }, { text: 'y' }];
  for (const seed of ['1', '2', '3', '4', '5', '6']) {
    expect(firstOrder(blockOf({ id: 'b', kind: 'sorting', items }), seed)).toEqual(['i2', 'i1']);
  }
  const twice = { pairs: [{ right: 'A' }, { right: 'A' }, { right: 'B' }] };
  expect(offeredPairs(blockOf({ id: 'b', kind: 'matching', ...twice }), '1')).toEqual([0, 2]);
});

test('an answer is told what was written for it', () => {
  const feedback = { feedbackCorrect: 'Well done', feedbackIncorrect: 'No' };
  const data = { options: [{ text: 'a', feedback: 'Nearly' }, { text: 'b' }], ...feedback };
  const block = blockOf({ id: 'b', kind: 'mcq', ...data });
  const told = (selected: number[]) =>
    feedbackOf(block, { ...newBlockState(), selected }, 'incorrect');
  expect([told([0]), told([1])]).toEqual(['Nearly', 'No']);
});

test('what is not answered as a whole is not handed in', () => {
  const block = blockOf({ id: 'b', kind: 'dragDrop', ...sorted });
  const filled = (categories: Record<string, string>) =>
    isAnswered(block, { ...newBlockState(), categories });
  expect([filled({ i1: 'c1', i2: '' }), filled({ i1: 'c1', i2: 'c1' })]).toEqual([false, true]);
});

test('a survey has options, and is never right or wrong', () => {
  const graded = (kind: string) => isGradedBlock(blockOf({ id: 'b', kind, options: options(0) }));
  expect(['survey', 'mcq', 'poll'].map(graded)).toEqual([false, true, true]);
});

test.each([
  [
    'sorting',
    { question: 'When?', items: [{ text: 'b' }, { text: 'a' }] },
    ['When?', '•  a', '•  b'],
  ],
  ['fillBlank', blank(['sea']), ['On the …….']],
  ['hotText', words, ['The cat sleeps on the mat']],
  [
    'matching',
    {
      pairs: [
        { left: 'a', right: 'z' },
        { left: 'b', right: 'y' },
      ],
    },
    ['•  a', '•  b', '•  y', '•  z'],
  ],
  ['flipCard', { front: 'A', back: 'B' }, ['A']],
])('a %s reads as text without its answers', (kind, data, lines) => {
  expect(blockText({ id: 'b', kind, ...data })).toEqual(lines);
});
