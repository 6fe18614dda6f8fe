import { expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { hearAnswers } from './samples/hearAnswers.ts';
import PlayedBlocks from './samples/PlayedBlocks.svelte';
import { pointer } from './samples/pointer.ts';

const button = (name: string) => page.getByRole('button', { name, exact: true });
const blanks = [
  { id: 'water', correct: ["l'eau", 'eau'] },
  { id: 'sea', correct: ['la mer'], options: ['la mère', 'la mer'] },
];
const props = {
  text: 'Water is {{ water }}, the {{accent:sea}} is {{sea}}{{nothing}}.',
  blanks,
  feedbackCorrect: 'Bravo !',
  feedbackIncorrect: 'Look again.',
};
const drawn = (variant: string, inert = false) =>
  render(PlayedBlocks, { blocks: [{ type: 'fill_blank', variant, props }], inert });
const payload = (answers: object, points: number) => ({
  correct: points > 0,
  payload: { answers, points, maxPoints: 1 },
});

test('by keys: what phones type is right, and what is partly right earns nothing', async () => {
  const told = hearAnswers();
  const { container } = await drawn('text_input');
  expect(container.querySelector('.passage')?.textContent).toBe('Water is , the sea is .');
  await userEvent.keyboard('{Tab}L’eau {Enter}');
  await expect.element(button('Check Answer')).toBeDisabled();
  await userEvent.keyboard('{Tab}la mère{Enter}');
  await expect.element(page.getByText('Some are right')).toBeVisible();
  await expect.element(page.getByText('Look again.')).toBeVisible();
  await expect.element(page.getByRole('textbox').first()).toBeDisabled();

  await button('Try Again').click();
  await expect.element(page.getByRole('textbox').first()).toHaveValue('');
  await userEvent.fill(page.getByRole('textbox').first(), 'EAU');
  await userEvent.fill(page.getByRole('textbox').last(), 'la mer');
  await button('Check Answer').click();
  await expect.element(page.getByText('Bravo !')).toBeVisible();
  expect(told).toMatchObject([
    payload({ water: 'L’eau ', sea: 'la mère' }, 0),
    payload({ water: 'EAU', sea: 'la mer' }, 1),
  ]);
});

test('by finger: words go from the bank into the first blank that is free, and back', async () => {
  const told = hearAnswers();
  await drawn('drag_drop');
  const finger = pointer('finger');
  const word = page.getByRole('button', { name: 'la mer' });
  await finger.tap(word.element());
  await expect.element(word.last()).toBeDisabled();
  await expect.element(page.getByText('Item dropped on Blank to fill in 1')).toBeInTheDocument();
  await finger.tap(word.first().element());
  await expect.element(word).toBeEnabled();

  await finger.tap(button("l'eau").element());
  await finger.tap(word.element());
  await finger.tap(button('Check Answer').element());
  await expect.element(page.getByText('Bravo !')).toBeVisible();
  expect(told).toMatchObject([payload({ water: "l'eau", sea: 'la mer' }, 1)]);
});

test('in a list: lines to write in or to choose from, and the answer beside what was wrong', async () => {
  const told = hearAnswers();
  const { container } = await drawn('dropdown', true);
  expect(container.querySelector('.passage')?.textContent).toMatch(/is ______, .* is ______\./);
  await userEvent.fill(page.getByPlaceholder('Your answer…'), 'le lac');
  await userEvent.selectOptions(page.getByRole('combobox'), 'la mère');
  await button('Check Answer').click();
  await expect.element(page.getByText('Not quite').last()).toBeVisible();
  await expect.element(page.getByText("l'eau")).toBeVisible();
  expect(told).toEqual([]);
});
