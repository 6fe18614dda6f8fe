import '../styles/index.css';
import { createRawSnippet } from 'svelte';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import SaveButton from './SaveButton.svelte';
import StickyActions from './StickyActions.svelte';

const children = createRawSnippet(() => ({ render: () => '<span>Save</span>' }));

test('while nothing has changed the button says so, and then saves', async () => {
  const button = page.getByRole('button', { name: 'Save' });
  const { rerender } = await render(SaveButton, {
    dirty: false,
    unchanged: 'Nothing has changed',
    children,
  });
  await expect.element(button).toHaveAttribute('aria-disabled', 'true');
  await expect.element(button).toHaveAccessibleDescription('Nothing has changed');
  await rerender({ dirty: true });
  await expect.element(button).toBeEnabled();
  await expect.element(button).toHaveAttribute('data-save', 'dirty');
});

test('what holds two bars stays marked until both are clean', async () => {
  const marked = () => document.body.hasAttribute('data-sticky-scroll');
  const first = await render(StickyActions, { label: 'Profile', dirty: true });
  const second = await render(StickyActions, { label: 'Address', dirty: true });
  await first.rerender({ dirty: false });
  expect(marked()).toBe(true);
  await second.unmount();
  expect(marked()).toBe(false);
});

test('an act that goes with the last change leaves the focus in the bar', async () => {
  const acts = (words: string) => createRawSnippet(() => ({ render: () => `<div>${words}</div>` }));
  const save = '<button>Save</button>';
  const inputs = {
    label: 'Profile',
    dirty: true,
    children: acts(`<button>Revert</button>${save}`),
  };
  const { rerender } = await render(StickyActions, inputs);
  await page.getByRole('button', { name: 'Revert' }).click();
  await rerender({ dirty: false, children: acts(save) });
  await expect.element(page.getByRole('button', { name: 'Save' })).toHaveFocus();
});
