import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { hearAnswers } from '../checks/samples/hearAnswers.ts';
import PlayedBlocks from '../checks/samples/PlayedBlocks.svelte';

const button = (name: string) => page.getByRole('button', { name, exact: true });
const place = { blockKey: 's2-b0', blockIndex: 0, sectionIndex: 2 };

const scenes = [
  {
    id: 'door',
    scene: 'It smells of gas.',
    choices: [
      { text: 'Open the window', points: 2, feedback: 'Good air.', nextSceneId: 'out' },
      { text: 'Light a match', feedback: 'Never do that.' },
    ],
  },
  { id: 'out', scene: 'You stand outside.', choices: [{ text: 'Call for help', points: 1 }] },
];

test('by keys: a scene ends badly, is tried again, and ends well', async () => {
  const told = hearAnswers();
  await render(PlayedBlocks, { blocks: [{ type: 'scenario', props: { scenes } }] });
  await userEvent.keyboard('{Tab}{Tab}{Enter}');
  await expect.element(page.getByText('Never do that.')).toBeVisible();
  await expect.element(page.getByText('Not quite')).toBeVisible();
  await userEvent.keyboard('{Tab}{Enter}');

  await button('Open the window').click();
  await expect.element(page.getByText('Good air.')).toBeVisible();
  await button('Next').click();
  await button('Call for help').click();
  await expect.element(page.getByText('Correct!')).toBeVisible();
  const answers = [
    { scene: 'door', choice: 0 },
    { scene: 'out', choice: 0 },
  ];
  expect(told).toEqual([
    {
      ...place,
      correct: false,
      payload: { answers: [{ scene: 'door', choice: 1 }], points: 0, maxPoints: 2 },
    },
    { ...place, correct: true, payload: { answers, points: 3, maxPoints: 3 } },
  ]);
});

test('a scene that counts for nothing tells nothing', async () => {
  const told = hearAnswers();
  const props = { scene: 'What now?', choices: [{ text: 'Wait' }] };
  await render(PlayedBlocks, { blocks: [{ type: 'scenario', props }] });
  await button('Wait').click();
  await expect.element(button('Try Again')).toBeVisible();
  expect(told).toEqual([]);
});

const labels = [
  { id: 'a', x: 20, y: 30, title: 'Spring', text: 'Where it begins' },
  { id: 'b', x: 120, y: 80, title: 'Mouth', text: 'Where it ends' },
];
const pictureOf = (mode: string) => ({
  type: 'labeled_graphic',
  props: { mode, labels, feedbackCorrect: 'All of the river.' },
});

test('parts of a picture say what they are', async () => {
  const told = hearAnswers();
  await render(PlayedBlocks, { blocks: [pictureOf('explore')] });
  await button('2. Mouth').click();
  await expect.element(page.getByText('Where it ends')).toBeVisible();
  await button('1. Spring').click();
  await button('1. Spring').click();
  await expect.element(page.getByText(/Where it/)).not.toBeInTheDocument();
  expect(told).toEqual([]);
});

test.each([false, true])(
  'parts are found, and told once; drawn by an editor: %s',
  async (inert) => {
    const told = hearAnswers();
    await render(PlayedBlocks, { blocks: [pictureOf('find_all')], inert });
    const markOf = (name: string) => button(name).element().firstElementChild ?? document.body;
    expect(getComputedStyle(markOf('2. Mouth')).opacity).toBe('0');
    await userEvent.keyboard('{Tab}');
    expect(getComputedStyle(markOf('1. Spring')).opacity).toBe('1');
    await userEvent.keyboard('{Enter}');
    await expect.element(page.getByText('1 / 2 found')).toBeVisible();
    await button('2. Mouth').click();
    await button('2. Mouth').click();
    await expect.element(page.getByText('All of the river.')).toBeVisible();
    const payload = { selected: [0, 1], points: 1, maxPoints: 1 };
    expect(told).toEqual(inert ? [] : [{ ...place, correct: true, payload }]);
  },
);
