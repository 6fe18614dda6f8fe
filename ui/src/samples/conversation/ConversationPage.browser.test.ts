/*
 * Plays the sample conversation in a real browser along the path on which the person declines.
 */
import '../../styles/index.css';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import ConversationPage from './ConversationPage.svelte';

test('the recording waits where the agent asks, and goes on as the person answers', async () => {
  await render(ConversationPage);
  await expect.element(page.getByText('Dovrane', { exact: true })).toBeVisible();
  // Skipping jumps to the request for consent, so the test need not sit through the steps before
  // it.
  await page.getByRole('button', { name: 'Skip' }).click();
  await page.getByRole('button', { name: 'Not now' }).click();
  // The steps after declining still take 1000 and 300 ms; expect.element tries again until they
  // have appeared.
  await expect.element(page.getByText(/Nothing was sent/)).toBeVisible();
  await expect.element(page.getByRole('link', { name: /lesson plan/ })).toBeVisible();
  await expect.element(page.getByRole('button', { name: 'Play again' })).toBeVisible();
});
