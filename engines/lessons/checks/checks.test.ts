import { expect, test } from 'vitest';
import { judgeChoice } from './choice.ts';
import { isRightBlank, isUsedUp, passageOf } from './fillBlank.ts';
import { joined } from './matching.ts';
import { rightPlaces, swapped } from './sorting.ts';

const OPTIONS = [{ correct: true }, { correct: false }, { correct: true }];

test.each([
  [[0, 2], 'submitted-correct', 'submitted-correct'],
  [[0], 'submitted-partial', 'submitted-wrong'],
  [[0, 1, 2], 'submitted-partial', 'submitted-wrong'],
  [[1], 'submitted-wrong', 'submitted-wrong'],
])('of three options %j are chosen', (selected, partly, wholly) => {
  expect(judgeChoice(OPTIONS, selected, { knowsPartly: true })).toBe(partly);
  expect(judgeChoice(OPTIONS, selected, { knowsPartly: false })).toBe(wholly);
});

test('a question without a right answer has none', () => {
  expect(judgeChoice([{ correct: false }], [0], { knowsPartly: true })).toBe('submitted-wrong');
});

test.each([
  ['Up {{ a }}{{b}}.', ['Up ', 0, 1, '.']],
  ['{{red: a}} {{#00ff00:b}} {{a}}', ['{{red: a}} {{#00ff00:b}} ', 0]],
  ['{{Nobody}} and {{', [' and {{']],
  ['', []],
])('the pieces of "%s"', (text, pieces) => {
  expect(passageOf(text, [{ id: 'a' }, { id: ' b' }])).toEqual(pieces);
});

test.each([
  ['BERN ', undefined, false, true],
  ['bern', undefined, true, false],
  ['bern', false, true, true],
  ['bern', true, false, false],
  ['Berne', undefined, false, false],
])('"%s" where capitals count in the blank: %s, in the text: %s', (answer, own, all, isRight) => {
  const blank = { id: 'a', correct: ['Basel', 'Bern'], options: [], caseSensitive: own };
  expect(isRightBlank(blank, answer, all)).toBe(isRight);
});

test('of three equal words, two are used up once two stand in the text', () => {
  const bank = ['a', 'b', 'a', 'a'];
  expect(bank.map((_, at) => isUsedUp(bank, at, ['a', '', 'a', '']))).toEqual([
    true,
    false,
    true,
    false,
  ]);
});

test('either side of a pair lets go of what it was joined to', () => {
  const matches = joined(joined(joined(new Map(), 0, 2), 1, 1), 1, 2);
  expect([...matches]).toEqual([[1, 2]]);
});

test('two places change over, and equal texts stand for each other', () => {
  const items = ['A', 'B', 'C', 'A'].map((text) => ({ text, correctGroup: '' }));
  const order = swapped([2, 0, 1, 3], 0, 2);
  expect(order).toEqual([1, 0, 2, 3]);
  expect(swapped(order, 0, -1)).toBe(order);
  expect(rightPlaces(items, [3, 1, 2, 0])).toEqual([true, true, true, true]);
  expect(rightPlaces(items, order)).toEqual([false, false, true, true]);
});
