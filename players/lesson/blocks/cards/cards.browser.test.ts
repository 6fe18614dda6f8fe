import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import PlayedBlocks from '../checks/samples/PlayedBlocks.svelte';

const button = (name: string) => page.getByRole('button', { name, exact: true });
const props = {
  cards: [
    { front: 'eau', back: 'water' },
    { front: 'feu', back: 'fire' },
  ],
};

test('a card says the side that lies up', async () => {
  await render(PlayedBlocks, { blocks: [{ type: 'flashcard_grid', props }] });
  await button('feu').click();
  await expect.element(button('fire')).toBeVisible();
  await expect.element(button('eau')).toBeVisible();
  await button('fire').click();
  await expect.element(button('feu')).toBeVisible();
});

test('by keys: what is not known yet comes again until it is', async () => {
  await render(PlayedBlocks, { blocks: [{ type: 'flashcard_stack', props }] });
  await expect.element(button('Review')).toBeDisabled();
  await userEvent.keyboard('{Tab}{Enter}{Tab}{Enter}');
  await expect.element(button('feu')).toHaveFocus();
  await userEvent.keyboard('{Enter}{Tab}{Tab}{Enter}');
  await expect.element(page.getByText('Mastered 1 / 2')).toBeVisible();
  await expect.element(button('eau')).toHaveFocus();
  await userEvent.keyboard('{Enter}{Tab}{Tab}{Enter}');
  await expect.element(page.getByText('Mastered 2 / 2')).toBeVisible();
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByText('Mastered 0 / 2')).toBeVisible();
});
