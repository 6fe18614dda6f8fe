import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { hearAnswers } from './samples/hearAnswers.ts';
import PlayedBlocks from './samples/PlayedBlocks.svelte';
import { pointer } from './samples/pointer.ts';

// So mixed, items stand from the last one to the first.
beforeEach(() => void vi.spyOn(Math, 'random').mockReturnValue(0.1));
afterEach(() => vi.restoreAllMocks());

const button = (name: string) => page.getByRole('button', { name, exact: true });
const items = [
  { text: 'Spring', correctGroup: 'High' },
  { text: 'Course', correctGroup: 'High' },
  { text: 'Mouth', correctGroup: 'Low' },
];
const feedback = { correct: 'Well sorted.' };
const props = { items, feedback, feedbackIncorrect: 'Water flows down.' };
const drawn = (variant: string, more: object = {}, inert = false) =>
  render(PlayedBlocks, {
    blocks: [{ type: 'sorting', variant, props: { ...props, ...more } }],
    inert,
  });
const shownOrder = () =>
  [...document.querySelectorAll('ol > li')].map((item) => item.textContent.trim());

test('by keys: the focus goes along with what is moved', async () => {
  const told = hearAnswers();
  await drawn('drag_drop', { points: 0 });
  expect(shownOrder()).toEqual(['Mouth', 'Course', 'Spring']);
  await userEvent.keyboard('{Tab}{Tab}{Enter}');
  await expect.element(page.getByText('Item moved to position 2')).toBeInTheDocument();
  await button('Check Answer').click();
  await expect.element(page.getByText('Water flows down.')).toBeVisible();

  await button('Try Again').click();
  await userEvent.keyboard('{Shift>}{Tab}{Tab}{/Shift}{Enter}{Enter}{Enter}');
  expect(shownOrder()).toEqual(['Spring', 'Mouth', 'Course']);
  await button('Move down').nth(1).click();
  await button('Check Answer').click();
  await expect.element(page.getByText('Well sorted.')).toBeVisible();
  expect(told).toMatchObject([
    { correct: false, payload: { order: ['Course', 'Mouth', 'Spring'], points: 0 } },
    { correct: true, payload: { order: ['Spring', 'Course', 'Mouth'], points: 0, maxPoints: 0 } },
  ]);
});

test('by finger: what is dragged changes places, and only by its grip', async () => {
  const { container } = await drawn('drag_drop', {}, true);
  const finger = pointer('finger');
  const [first, , last] = container.querySelectorAll('.dv-dropzone');
  const [text, grip] = ['.text', '.dv-draggable-grip'].map((one) => first?.querySelector(one));
  if (!text || !grip || !last) throw new Error('nothing to drag');
  await finger.drag(text, last);
  expect(shownOrder()).toEqual(['Mouth', 'Course', 'Spring']);
  await finger.drag(grip, last);
  await expect.poll(shownOrder).toEqual(['Spring', 'Course', 'Mouth']);
  await expect.element(page.getByText('Item moved to position 3')).toBeInTheDocument();
});

test('two that are pressed change places', async () => {
  await drawn('click_sort');
  await button('Mouth').click();
  await button('Course').click();
  await expect.poll(shownOrder).toEqual(['Course', 'Mouth', 'Spring']);
  await expect.element(button('Course')).toHaveAttribute('aria-pressed', 'false');
});

test('into categories, from a list or by mouse', async () => {
  const told = hearAnswers();
  const { container } = await drawn('category_sort', { categories: ['High', 'Low'] });
  const choice = (name: string) =>
    page.getByRole('group', { name }).getByRole('combobox', { name: 'Category' });
  await userEvent.selectOptions(page.getByRole('combobox').first(), 'High');
  await expect.element(choice('High')).toHaveFocus();
  await userEvent.selectOptions(page.getByRole('combobox').first(), 'Low');
  await expect.element(button('Check Answer')).toBeDisabled();

  const mouth = page.getByText('Mouth').element();
  const low = container.querySelector('[data-drop-id="1"]');
  if (low) await pointer('mouse').drag(mouth, low);
  await expect.element(choice('Low').nth(1)).toBeVisible();
  await button('Check Answer').click();
  await expect.element(page.getByText('Some are right')).toBeVisible();
  await expect.element(page.getByRole('combobox')).not.toBeInTheDocument();
  const assignment = { Spring: 'High', Course: 'Low', Mouth: 'Low' };
  expect(told).toMatchObject([{ correct: false, payload: { assignment, points: 0 } }]);
});
