import '../styles/index.css';
import { afterEach, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import Gallery from './Gallery.svelte';

afterEach(() => {
  location.hash = '';
});

test('a component is found by a word that only its file knows', async () => {
  await render(Gallery);
  await userEvent.fill(page.getByLabelText('Find a component'), 'toolbar tooltip pressed');
  await expect.element(page.getByText('1 component', { exact: true })).toBeInTheDocument();
  await expect.element(page.getByRole('heading', { name: 'IconAction' })).toBeVisible();
});

test('a chosen component is drawn and has the focus, also on a phone', async () => {
  await page.viewport(320, 640);
  await render(Gallery);
  await userEvent.selectOptions(page.getByLabelText('Go to'), 'CloseAct');
  await expect.element(page.getByRole('heading', { name: 'CloseAct' })).toHaveFocus();
  await expect.element(page.getByRole('button', { name: 'Close', exact: true })).toBeVisible();
});

test('the amber scheme ends with the gallery', async () => {
  const { unmount } = await render(Gallery);
  await userEvent.click(page.getByLabelText('Amber, over either'));
  expect(document.documentElement.hasAttribute('data-phosphore')).toBe(true);
  await unmount();
  expect(document.documentElement.hasAttribute('data-phosphore')).toBe(false);
});
