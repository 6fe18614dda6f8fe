import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { hearAnswers } from './samples/hearAnswers.ts';
import PlayedBlocks from './samples/PlayedBlocks.svelte';

const button = (name: string) => page.getByRole('button', { name, exact: true });
const QUESTION = { question: 'Where is it?', feedbackIncorrect: 'No.', feedbackPartial: 'Nearly.' };
const SEVERAL = [{ text: 'Here', correct: true }, { text: 'There', correct: 1 }, { text: 'Gone' }];

test('by keys: partly right, tried again, and right', async () => {
  const told = hearAnswers();
  const props = { ...QUESTION, options: SEVERAL, points: 5, objectiveId: 'places' };
  await render(PlayedBlocks, { blocks: [{ type: 'multiple_response', props }] });
  await expect.element(button('Check Answer')).toBeDisabled();

  await userEvent.keyboard('{Tab} {Tab}{Tab} {Tab}{Enter}');
  await expect.element(page.getByText('Some are right')).toBeVisible();
  await expect.element(page.getByText('Nearly.')).toBeVisible();
  await expect.element(button('Here Correct!')).toBeDisabled();
  await userEvent.keyboard('{Tab}{Enter}');
  await expect.element(page.getByText('Nearly.')).not.toBeInTheDocument();

  await button('There').click();
  await button('Here').click();
  await button('Check Answer').click();
  await expect.element(page.getByText('Correct!', { exact: true }).last()).toBeVisible();
  const place = { blockKey: 's2-b0', blockIndex: 0, sectionIndex: 2 };
  const known = { objectiveId: 'places', maxPoints: 5 };
  expect(told).toEqual([
    { ...place, correct: false, payload: { ...known, selected: [0, 2], points: 0 } },
    { ...place, correct: true, payload: { ...known, selected: [0, 1], points: 5 } },
  ]);
});

test('one answer takes the place of another where one is right, and nothing is partly right', async () => {
  const [right, wrong] = [{ text: 'Here', correct: true }, { text: 'There' }];
  const one = { type: 'mcq', props: { ...QUESTION, options: [right, wrong] } };
  const shown = await render(PlayedBlocks, { blocks: [one] });
  await button('Here').click();
  await button('There').click();
  await expect.element(button('Here')).toHaveAttribute('aria-pressed', 'false');

  await shown.rerender({ blocks: [{ type: 'mcq', props: { ...QUESTION, options: SEVERAL } }] });
  await expect.element(page.getByText('Select all that apply')).toBeVisible();
  await button('Check Answer').click();
  await expect.element(page.getByText('No.')).toBeVisible();
});

test('an editor that draws a question hears of no answer', async () => {
  const told = hearAnswers();
  const sounds = vi.spyOn(AudioContext.prototype, 'createOscillator');
  const one = { type: 'mcq', props: { options: [{}, { correct: true }] } };
  await render(PlayedBlocks, { blocks: [one], inert: true });
  await button('False').click();
  await button('Check Answer').click();
  await expect.element(page.getByText('Correct!', { exact: true }).last()).toBeVisible();
  expect(told).toEqual([]);
  expect(sounds).toHaveBeenCalled();
});
