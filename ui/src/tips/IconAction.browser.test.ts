import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import Button from '../buttons/Button.svelte';
import { archive } from '../icons/roles.ts';
import IconAction from './IconAction.svelte';

const opacity = (tip: Element | null) => (tip ? getComputedStyle(tip).opacity : undefined);

test('an act that is not available is reached by keyboard, says why and does nothing', async () => {
  const onclick = vi.fn();
  const above = vi.fn();
  const { container } = await render(IconAction, {
    icon: archive,
    label: 'Archive',
    reason: 'Only the owner can',
    onclick,
  });
  container.addEventListener('click', above);

  await userEvent.tab();
  const button = page.getByRole('button', { name: 'Archive' });
  await expect.element(button).toHaveFocus();
  await expect.element(button).toHaveAccessibleDescription('Only the owner can');
  await expect.element(page.getByRole('tooltip')).toBeVisible();

  await userEvent.keyboard('{Enter}');
  expect(onclick).not.toHaveBeenCalled();
  expect(above).not.toHaveBeenCalled();
});

test('a main act that is not available looks the same as an icon and in words', async () => {
  const children = createRawSnippet(() => ({ render: () => '<span>Publish</span>' }));
  await render(IconAction, { icon: archive, label: 'Archive', primary: true, disabled: true });
  await render(Button, { variant: 'primary', disabled: true, children });
  const [icon, words] = ['Archive', 'Publish'].map((name) => {
    const { backgroundColor, color, opacity } = getComputedStyle(
      page.getByRole('button', { name }).element(),
    );
    return { backgroundColor, color, opacity };
  });
  expect(icon).toEqual(words);
});

test.each([
  ['Add', 'Add a person', 'Add a person'],
  ['add', 'Add a person', 'Add a person'],
  ['New', 'Add a person', 'New, Add a person'],
])('the word "%s" with the label "%s" is announced as "%s"', async (word, label, name) => {
  await render(IconAction, { icon: archive, label, word });
  await expect.element(page.getByRole('button')).toHaveAccessibleName(name);
});

test('Escape hides the tip until the pointer comes again, and reaches others too', async () => {
  const { container } = await render(IconAction, { icon: archive, label: 'Archive' });
  const escape = vi.fn();
  document.body.addEventListener('keydown', escape, { once: true });
  const tip = container.querySelector('[data-dv-tip]');

  await userEvent.hover(page.getByRole('button'));
  await vi.waitFor(() => expect(opacity(tip)).toBe('1'));
  await userEvent.keyboard('{Escape}');
  await vi.waitFor(() => expect(tip && getComputedStyle(tip).visibility).toBe('hidden'));
  expect(escape).toHaveBeenCalledOnce();

  await userEvent.unhover(page.getByRole('button'));
  await userEvent.hover(page.getByRole('button'));
  await vi.waitFor(() => expect(tip && getComputedStyle(tip).visibility).toBe('visible'));
});

test('the tip keeps out of the way of an open menu', async () => {
  const { container, rerender } = await render(IconAction, {
    icon: archive,
    label: 'More',
    'aria-haspopup': 'menu',
    'aria-expanded': false,
  });
  const tip = container.querySelector('[data-dv-tip]');
  await userEvent.hover(page.getByRole('button'));
  await vi.waitFor(() => expect(opacity(tip)).toBe('1'));
  await rerender({ 'aria-expanded': true });
  expect(tip && getComputedStyle(tip).visibility).toBe('hidden');

  // Nor does it lie under a menu that a right click opens, wherever the focus goes.
  await rerender({ 'aria-expanded': false });
  expect(tip && getComputedStyle(tip).visibility).toBe('visible');
  await userEvent.click(page.getByRole('button'), { button: 'right' });
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
  expect(tip && getComputedStyle(tip).visibility).toBe('hidden');
});

test('at the edge of a phone the tip stays on screen', async () => {
  await page.viewport(320, 480);
  const { container } = await render(IconAction, {
    icon: archive,
    label: 'Put this conversation into the archive',
    class: 'absolute top-40 right-1',
  });
  const tip = container.querySelector('[data-dv-tip]');
  await userEvent.hover(page.getByRole('button'));
  await vi.waitFor(() => expect(opacity(tip)).toBe('1'));
  const box = tip?.getBoundingClientRect();
  expect(box?.width).toBeGreaterThan(100);
  expect(box?.right).toBeLessThanOrEqual(320);
  expect(box?.left).toBeGreaterThanOrEqual(0);
});
