import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { hearAnswers } from './samples/hearAnswers.ts';
import PlayedBlocks from './samples/PlayedBlocks.svelte';
import { middleOf, pointer } from './samples/pointer.ts';

// So mixed, the right sides stand from the last one to the first.
beforeEach(() => void vi.spyOn(Math, 'random').mockReturnValue(0.1));
afterEach(() => vi.restoreAllMocks());

const button = (name: string) => page.getByRole('button', { name, exact: true });
const pairs = [
  { left: 'Rhine', right: 'North Sea' },
  { left: 'Danube', right: 'Black Sea' },
];
const drawn = (variant: string, inert = false) =>
  render(PlayedBlocks, {
    blocks: [{ type: 'matching', variant, props: { pairs, feedbackIncorrect: 'See the map.' } }],
    inert,
  });
const side = (name: 'left' | 'right', pair: number) =>
  page.elementLocator(document.querySelector(`[data-${name}="${pair}"]`) ?? document.body);

test.each(['drag_drop', 'draw_lines'])('by keys, in "%s": wrong, then right', async (variant) => {
  const told = hearAnswers();
  await drawn(variant);
  // Rhine with the Black Sea, Danube with the North Sea.
  await userEvent.keyboard('{Tab}{Enter}{Tab}{Tab}{Enter}');
  await expect.element(page.getByText('Item dropped on Rhine')).toBeInTheDocument();
  await expect.element(button('Check Answer')).toBeDisabled();
  await userEvent.keyboard('{Shift>}{Tab}{/Shift}{Enter}{Tab}{Tab}{Enter}{Tab}{Enter}');
  await expect.element(page.getByText('See the map.')).toBeVisible();

  await userEvent.keyboard('{Tab}{Enter}');
  for (const pair of [0, 1]) {
    await side('left', pair).click();
    await userEvent.click(side('right', pair), { force: true });
  }
  await button('Check Answer').click();
  await expect.element(page.getByText('Correct!', { exact: true }).last()).toBeVisible();
  expect(told).toMatchObject([
    { correct: false, payload: { matches: { 0: 1, 1: 0 }, points: 0, maxPoints: 1 } },
    { correct: true, payload: { matches: { 0: 0, 1: 1 }, points: 1, maxPoints: 1 } },
  ]);
});

test.each(['finger', 'mouse'] as const)('a %s drags what belongs there', async (kind) => {
  const { container } = await drawn('drag_drop', true);
  const hand = pointer(kind);
  const [blackSea, northSea] = container.querySelectorAll('.dv-draggable-grip');
  const [rhine, danube] = container.querySelectorAll('.dv-dropzone');
  if (!blackSea || !northSea || !rhine || !danube) throw new Error('nothing to drag');

  // Whoever thinks better of it.
  await hand.press(middleOf(northSea));
  await hand.move({ ...middleOf(rhine), x: middleOf(rhine).x + 30 });
  await hand.move(middleOf(rhine));
  await expect.element(page.getByText('Item 0 picked up')).toBeInTheDocument();
  await expect.poll(() => rhine.getAttribute('data-drop-active')).toBe('true');
  await userEvent.keyboard('{Escape}');
  await expect.element(page.getByText('Drag cancelled')).toBeInTheDocument();
  expect(rhine.getAttribute('data-drop-active')).toBe('false');
  await hand.release();
  expect(rhine.textContent).not.toMatch('North Sea');

  await hand.drag(blackSea, danube);
  await expect.element(page.getByText('Item moved to position 2')).toBeInTheDocument();
  await hand.drag(northSea, rhine);
  await expect.element(button('Check Answer')).toBeEnabled();
  expect(rhine.textContent).toMatch('North Sea');
  // The end of a drag is no press.
  await expect.element(side('left', 0)).toHaveAttribute('aria-pressed', 'false');
  await button('Check Answer').click();
  await expect.element(page.getByText('Correct!', { exact: true }).last()).toBeVisible();
});

test('a right side belongs to one left side at a time, also in lists', async () => {
  await drawn('dropdown');
  const list = (name: string) => page.getByRole('combobox', { name });
  await userEvent.selectOptions(list('Rhine'), 'North Sea');
  await userEvent.selectOptions(list('Danube'), 'North Sea');
  await expect.element(list('Rhine')).toHaveDisplayValue('— Select —');
  await userEvent.selectOptions(list('Rhine'), 'Black Sea');
  await button('Check Answer').click();
  await expect.element(page.getByText('Not quite').last()).toBeVisible();
});

test('a finger draws a line', async () => {
  const { container } = await drawn('draw_lines');
  const end = container.querySelector('.dv-line-end .dot');
  if (end) await pointer('finger').drag(end, side('right', 1).element());
  await expect.element(page.getByText('Item moved to position 2')).toBeInTheDocument();
  expect(container.querySelector('[data-left]')?.textContent).toMatch('Black Sea');
});

test('lines stay between their pairs when the window changes', async () => {
  await page.viewport(900, 600);
  const { container } = await drawn('draw_lines');
  await side('left', 0).click();
  await userEvent.click(side('right', 0), { force: true });
  const offsets = () => {
    const line = container.querySelector('line')?.getBoundingClientRect();
    const [from, to] = [side('left', 0), side('right', 0)].map((one) =>
      one.element().getBoundingClientRect(),
    );
    return [line?.left ?? 0, line?.right ?? 0].map((end, at) =>
      Math.round(end - ((at === 0 ? from?.right : to?.left) ?? 0)),
    );
  };
  await expect.poll(offsets).toEqual([0, 0]);
  await page.viewport(360, 600);
  await expect.poll(offsets).toEqual([0, 0]);
});
