import { afterEach, expect, test, vi } from 'vitest';
import { readProps } from '../flow/blocks.ts';
import { drawQuestions, optionState, scoreQuiz, shownOptions } from './quiz.ts';

afterEach(() => vi.restoreAllMocks());

const [right, wrong] = [{ text: 'yes', correct: true }, { text: 'no' }];
const quizOf = (stored: object) => readProps('quiz', stored);
const inOrder = { shuffleQuestions: false, shuffleOptions: false };

test.each([
  [[0, 1], true],
  [[1, 0], true],
  [[0], false],
  [[0, 1, 2], false],
  [undefined, false],
])('of three options, two of them right, %j are chosen', (chosen, isRight) => {
  const drawn = drawQuestions(
    quizOf({ ...inOrder, questions: [{ id: 'a', options: [right, right, wrong] }] }),
  );
  const { score } = scoreQuiz(drawn, new Map(chosen && [['a', chosen]]), 0.7);
  expect(score).toBe(Number(isRight));
});

test.each([
  [[7, 3], { score: 7, maxScore: 10, scaled: 0.7, passed: true }],
  [[6, 4], { score: 6, maxScore: 10, scaled: 0.6, passed: false }],
  [[0, 0], { score: 0, maxScore: 0, scaled: 0, passed: false }],
  [[undefined, 0], { score: 1, maxScore: 1, scaled: 1, passed: true }],
  [[0.1, 0.2], { score: 0.1, maxScore: 0.3, scaled: 0.1 / 0.3, passed: false }],
])('the first of two questions is right, worth %j points', (points, result) => {
  const questions = points.map((one, at) => ({ id: `${at}`, points: one, options: [right] }));
  const drawn = drawQuestions(quizOf({ ...inOrder, questions }));
  expect(scoreQuiz(drawn, new Map([['0', [0]]]), 0.7)).toEqual(result);
});

test('each order is as likely as any other, and the bank stays as it is', () => {
  const questions = ['a', 'b', 'c'].map((id) => ({ id, options: [right, wrong] }));
  const quiz = quizOf({ questions, poolSize: 2 });
  const counts = new Map<string, number>();
  for (let times = 0; times < 6000; times += 1) {
    const drawn = drawQuestions(quiz)
      .map(({ id }) => id)
      .join('');
    counts.set(drawn, (counts.get(drawn) ?? 0) + 1);
  }
  expect([...counts.keys()].toSorted()).toEqual(['ab', 'ac', 'ba', 'bc', 'ca', 'cb']);
  expect(Math.min(...counts.values())).toBeGreaterThan(850);
  expect(quiz.questions.map(({ id }) => id)).toEqual(['a', 'b', 'c']);
});

test('questions whose id is missing or stands twice go by their place', () => {
  const questions = ['', 'x', 'x', '1'].map((id) => ({ id }));
  const drawn = drawQuestions(quizOf({ ...inOrder, questions, poolSize: 9 }));
  expect(drawn.map(({ id }) => id)).toEqual(['#1', '2', '3', '1']);
});

test('options tell what became of them only once they are judged', () => {
  const [drawn] = drawQuestions(
    quizOf({ ...inOrder, questions: [{ options: [right, { ...wrong, feedback: 'Never.' }] }] }),
  );
  if (!drawn) throw new Error('no question');
  const told = (isJudged: boolean) =>
    shownOptions({ ...drawn, order: [1, 0] }, [1], isJudged).map(({ place, state, feedback }) => [
      place,
      state,
      feedback,
    ]);
  expect(told(false)).toEqual([
    [1, 'none', ''],
    [0, 'none', ''],
  ]);
  expect(told(true)).toEqual([
    [1, 'wrong', 'Never.'],
    [0, 'missed', ''],
  ]);
  expect(optionState(true, true)).toBe('right');
});
