import LessonBlock from '@dovrane/players/lesson/blocks/LessonBlock.svelte';
import { mount } from 'svelte';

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
