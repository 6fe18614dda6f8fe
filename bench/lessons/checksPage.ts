import LessonBlock from '@dovrane/players/lesson/blocks/LessonBlock.svelte';
import { flushSync, mount } from 'svelte';

/** Draws a list of so many things to be put in order. */
export function drawSorting(count: number): void {
  const items = Array.from({ length: count }, (_, at) => ({ text: `Thing ${at + 1}` }));
  mount(LessonBlock, {
    target: document.body,
    props: { block: { type: 'sorting', props: { items } } },
  });
}

/** How long the page was busy with each move of the pointer until its next picture, in milliseconds. */
export const moves: number[] = [];

addEventListener(
  'pointermove',
  () => {
    const begun = performance.now();
    requestAnimationFrame(() => setTimeout(() => moves.push(performance.now() - begun)));
  },
  { capture: true },
);

/** How long somebody waits for the first question of a quiz with a bank of so many, in milliseconds. */
export async function startQuiz(count: number): Promise<number> {
  const options = ['Yes', 'No', 'Both', 'None'].map((text, at) => ({ text, correct: at === 0 }));
  const questions = Array.from({ length: count }, (_, at) => ({
    question: `Is it ${at}?`,
    options,
  }));
  const target = document.body.appendChild(document.createElement('div'));
  mount(LessonBlock, { target, props: { block: { type: 'quiz', props: { questions } } } });
  flushSync();
  const begun = performance.now();
  target.querySelector('button')?.click();
  await new Promise((done) => requestAnimationFrame(() => setTimeout(done)));
  if (!target.querySelector('.dv-options')) throw new Error('The quiz has not begun');
  return performance.now() - begun;
}
