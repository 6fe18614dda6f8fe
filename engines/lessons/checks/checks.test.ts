import { expect, test } from 'vitest';
import { judgeChoice } from './choice.ts';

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
