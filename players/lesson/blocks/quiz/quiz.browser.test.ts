import { readProps } from '@dovrane/engines/lessons/flow/blocks.ts';
import { readLesson } from '@dovrane/engines/lessons/flow/lesson.ts';
import axe from 'axe-core';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import FlowPlayer from '../../FlowPlayer.svelte';
import { keepPretest } from '../../resume/suspendStore.svelte.ts';
import { hearAnswers } from '../checks/samples/hearAnswers.ts';
import PlayedBlocks from '../checks/samples/PlayedBlocks.svelte';
import { QuizSitting } from './quizSitting.svelte.ts';

beforeEach(() => localStorage.clear());
afterEach(() => vi.useRealTimers());

const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true });
const text = (words: string) => page.getByText(words, { exact: true });
const questions = [
  {
    id: 'one',
    question: 'First?',
    points: 3,
    options: [
      { text: 'Yes', correct: true },
      { text: 'No', feedback: 'Look again.' },
    ],
  },
  {
    id: 'two',
    question: 'Second?',
    options: [{ text: 'Both', correct: true }, { text: 'Ends', correct: true }, { text: 'None' }],
  },
];
const props = {
  title: 'What **stays**',
  questions,
  shuffleQuestions: false,
  shuffleOptions: false,
};
const quizOf = (more: object, variant = 'linear') => ({
  type: 'quiz',
  variant,
  props: { ...props, ...more },
});

test('by keys: answers are checked one by one, and a second attempt is told as well', async () => {
  const told = hearAnswers();
  await render(PlayedBlocks, { blocks: [quizOf({ maxAttempts: 2, feedbackFail: 'Once more.' })] });
  await expect.element(page.getByRole('heading', { name: 'What stays' })).toBeVisible();
  await expect.element(text('0/2')).toBeVisible();
  // Start; the second answer; check; go on.
  await userEvent.keyboard('{Tab}{Enter}{Tab}{Tab}{Enter}{Tab}{Enter}');
  await expect.element(text('Look again.')).toBeVisible();
  await expect.element(text('Not quite').last()).toBeVisible();
  await userEvent.keyboard('{Enter}');
  await expect.element(text('Select all that apply')).toBeVisible();
  await expect.element(text('1 question remaining')).toBeVisible();
  await userEvent.keyboard('{Tab}{Enter}{Tab}{Enter}');
  await button('Check Answer').click();
  await button('Finish').click();
  await expect.element(text('25%')).toBeVisible();
  await expect.element(text('Once more.')).toBeVisible();

  await button('Try Again (1/2)').click();
  await button('Yes').click();
  await button('Check Answer').click();
  await button('Next').click();
  await button('Finish').click();
  await expect.element(text('3 / 4')).toBeVisible();
  await expect.element(button(/^Try Again/)).not.toBeInTheDocument();
  const place = { blockKey: 's2-b0', blockIndex: 0, sectionIndex: 2 };
  const first = {
    attempt: 1,
    answers: { one: [1], two: [0, 1] },
    score: 1,
    maxScore: 4,
    scaled: 0.25,
  };
  const second = { attempt: 2, answers: { one: [0] }, score: 3, maxScore: 4, scaled: 0.75 };
  expect(told).toEqual([
    { ...place, correct: false, payload: { kind: 'quiz', passed: false, ...first } },
    { ...place, correct: true, payload: { kind: 'quiz', passed: true, ...second } },
  ]);
});

test('open questions are named before the end, and the review says what was missed', async () => {
  const told = hearAnswers();
  keepPretest('places', 0.5);
  const tested = { role: 'posttest', objectiveId: 'places' };
  const { container } = await render(PlayedBlocks, {
    blocks: [quizOf(tested, 'review_at_end')],
    inert: true,
  });
  await button('Start').click();
  await button('Next').click();
  await button('Ends').click();
  await button('Question 1').click();
  await expect.element(text('First?')).toBeVisible();
  await button('Yes').click();
  await expect.element(button('Check Answer')).not.toBeInTheDocument();
  await button('Next').click();
  await button('Finish').click();
  await expect.element(text('↑ 25 pts vs pretest')).toBeVisible();
  await expect.element(button('Both Correct!')).toHaveClass('is-missed');
  await expect.element(button('Ends Correct!')).toHaveClass('is-right');
  await expect.element(button('Try Again')).toBeVisible();
  expect((await axe.run(container)).violations).toEqual([]);
  expect(told).toEqual([]);
});

test('time leads on, is announced, and does not hand in', async () => {
  vi.useFakeTimers();
  await render(PlayedBlocks, { blocks: [quizOf({ timePerQuestion: 12 })] });
  await button('Start').click();
  await expect.element(page.getByRole('timer')).toHaveTextContent('0:12');
  vi.advanceTimersByTime(2000);
  await expect.element(page.getByText('10 seconds remaining')).toBeInTheDocument();
  vi.advanceTimersByTime(10_000);
  await expect.element(text('Second?')).toBeVisible();
  await expect.element(page.getByRole('timer')).toHaveTextContent('0:12');
  vi.advanceTimersByTime(20_000);
  await expect.element(page.getByRole('timer')).toHaveTextContent('0:00');
  await expect.element(button('Finish')).toBeVisible();
});

test('time stands still where nobody sees the quiz, which can be drawn twice', () => {
  vi.useFakeTimers();
  const sitting = new QuizSitting(readProps('quiz', { questions, timePerQuestion: 9 }));
  const [leave, endPrint] = [sitting.whileDrawn(), sitting.whileDrawn()];
  sitting.start();
  vi.advanceTimersByTime(2000);
  endPrint();
  vi.advanceTimersByTime(2000);
  leave();
  vi.advanceTimersByTime(60_000);
  expect(sitting.secondsLeft).toBe(5);
  sitting.whileDrawn();
  vi.advanceTimersByTime(6000);
  expect([sitting.currentIndex, sitting.secondsLeft]).toEqual([1, 8]);
});

test('whoever leaves the section has no more attempts than before', async () => {
  const quiz = quizOf({ maxAttempts: 1, questions: questions.slice(0, 1) });
  const sections = [
    { title: 'Test', blocks: [quiz] },
    { title: 'End', blocks: [] },
  ];
  const lesson = readLesson({ id: 'once', locale: 'en', title: 'Once', sections });
  if (!lesson) throw new Error('no lesson');
  const { container } = await render(FlowPlayer, { lesson });
  const main = page.elementLocator(container.querySelector('#dv-flow-main') ?? container);
  await main.getByRole('button', { name: 'Start' }).click();
  await main.getByRole('button', { name: 'Yes' }).click();
  await main.getByRole('button', { name: 'Check Answer' }).click();
  await main.getByRole('button', { name: 'Finish' }).click();
  await expect.element(main.getByText('100%')).toBeVisible();
  await expect
    .poll(() => container.querySelector('.dv-kc')?.getAttribute('data-state'))
    .toBe('submitted-correct');
  await page.getByRole('button', { name: /Next|End/ }).click();
  await expect.element(main.getByText('100%')).not.toBeInTheDocument();
  await page.getByRole('button', { name: 'Previous' }).click();
  await expect.element(main.getByText('100%')).toBeVisible();
  expect(container.querySelector('.dv-kc')?.getAttribute('data-state')).toBe('idle');
  await expect
    .element(main.getByRole('button', { name: /Start|Try Again/ }))
    .not.toBeInTheDocument();
});
