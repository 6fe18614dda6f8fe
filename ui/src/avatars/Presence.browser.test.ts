/*
 * Checks that the row of people puts those without a place behind a counting button, and that
 * choosing one there reports the person's id and closes the menu.
 */
import '../styles/index.css';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import Presence from './Presence.svelte';

/**
 * The ids are the indexes as text, so Jun Mori is '2', the value expected by the callback.
 */
const peers = ['Ada Byron', 'Noor Haddad', 'Jun Mori'].map((name, index) => ({
  id: String(index),
  name,
}));
const moreLabel = (hidden: number) => `${hidden} more`;

test('who has no place in the row is counted, and followed from the menu', async () => {
  const onFollow = vi.fn();
  const { rerender } = await render(Presence, { peers, moreLabel, onFollow });
  await expect.element(page.getByRole('button', { name: 'Jun Mori' })).toBeVisible();
  expect(document.querySelector('[data-presence-more]')).toBeNull();

  // Only `max` changes: one of three people keeps a place, which leaves '2 more'.
  await rerender({ max: 1 });
  await page.getByRole('button', { name: '2 more' }).click();
  await page.getByRole('button', { name: 'Jun Mori' }).click();
  expect(onFollow).toHaveBeenCalledExactlyOnceWith('2');
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument();
});
