import { expect, test } from 'vitest';
import {
  allAnswersReady,
  answersOf,
  emptyAnswer,
  pickOption,
  questionPosition,
  toggleOther,
  type Question,
  type QuestionAnswerState,
} from './questions.ts';

const open: Question = { id: 'open', question: 'Why?' };
const colour: Question = { id: 'colour', question: 'Which?', options: ['red', 'blue', 'green'] };

const answer = (question: Question, state: QuestionAnswerState) => {
  const states = new Map([[question.id, state]]);
  return {
    text: answersOf([question], states)[0]?.answer,
    ready: allAnswersReady([question], states),
  };
};

test('one option of several is kept when it is picked again, or gives way to an own answer', () => {
  const red = pickOption(pickOption(emptyAnswer, 'red', false), 'red', false);
  expect(answer(colour, red)).toEqual({ text: 'red', ready: true });
  const own = { ...toggleOther(red, false), text: ' pink ' };
  expect(answer(colour, own).text).toBe('pink');
  expect(answer(colour, pickOption(own, 'blue', false)).text).toBe('blue');
});

test('several options keep the order in which they were picked, before an own answer', () => {
  const picks = ['blue', 'red', 'green', 'red'];
  const picked = picks.reduce((state, option) => pickOption(state, option, true), emptyAnswer);
  const own = { ...toggleOther(picked, true), text: 'pink' };
  expect(answer(colour, own).text).toBe('blue | green | pink');
  expect(answer(colour, toggleOther(own, true)).text).toBe('blue | green');
});

test.each<[string, Question, Partial<QuestionAnswerState>, boolean]>([
  ['an optional question without an answer', open, {}, true],
  ['a required one without an answer', { ...open, required: true }, { text: ' ' }, false],
  ['a required one with an answer', { ...open, required: true }, { text: 'So' }, true],
  ['an own answer that is still missing', colour, { picked: ['red'], other: true }, false],
  ['a text where no own answer is chosen', { ...colour, required: true }, { text: 'So' }, false],
])('%s', (_, question, state, ready) => {
  expect(answer(question, { ...emptyAnswer, ...state }).ready).toBe(ready);
});

test('all questions are answered in order, and one finds the way between them', () => {
  const states = new Map([['colour', { ...emptyAnswer, picked: ['red'] }]]);
  expect(answersOf([open, colour], states)).toEqual([
    { questionId: 'open', answer: '' },
    { questionId: 'colour', answer: 'red' },
  ]);
  const position = (id: string) => questionPosition([open, colour], states, id);
  expect(position('colour')).toEqual({ at: 1, previous: 'open', next: null, answered: 1 });
  expect(position('unknown')).toEqual({ at: 0, previous: null, next: 'colour', answered: 1 });
});
