/*
 * Runs the whole gallery in a browser: searching, jumping to a component and switching the colour
 * scheme. A stub of the kit is handed over as Svelte context, so no application is needed around
 * it.
 */
import '../styles/index.css';
import { afterEach, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import type { UiKit } from '../kit/kit.ts';
import Gallery from './Gallery.svelte';

const kit: UiKit = {
  page: { url: new URL('https://dovrane.example/gallery') },
  navigating: null,
  // Navigation resolves without going anywhere, so the test page stays in place.
  goto: async () => {},
  preloadData: async () => {},
};
const context = new Map([['@dovrane/ui:kit', kit]]);

afterEach(() => {
  // The address outlives a test, so a hash left behind would meet the next gallery.
  location.hash = '';
});

test('a component is found by a word that only its file knows', async () => {
  await render(Gallery, { context });
  await userEvent.fill(page.getByRole('searchbox'), 'toolbar tooltip pressed');
  // The three words together must fit one component only.
  await expect.element(page.getByText('1 component', { exact: true })).toBeInTheDocument();
  await expect.element(page.getByRole('heading', { name: 'IconAction' })).toBeVisible();
});

test('a chosen component is drawn and has the focus, also on a phone', async () => {
  await page.viewport(320, 640);
  await render(Gallery, { context });
  await userEvent.selectOptions(page.getByLabelText('Go to'), 'CloseAct');
  await expect.element(page.getByRole('heading', { name: 'CloseAct' })).toHaveFocus();
  await expect.element(page.getByRole('button', { name: 'Close', exact: true })).toBeVisible();
});

test('the amber scheme ends with the gallery', async () => {
  const { unmount } = await render(Gallery, { context });
  await userEvent.click(page.getByLabelText('Amber'));
  expect(document.documentElement.hasAttribute('data-phosphore')).toBe(true);
  // The scheme is an attribute of the root element, outside the component, so unmounting has to
  // clear it expressly.
  await unmount();
  expect(document.documentElement.hasAttribute('data-phosphore')).toBe(false);
});
