import { installDictionary } from '@dovrane/ui/languages/lookup.ts';
import '@dovrane/ui/styles.css';
import { createRawSnippet } from 'svelte';
import { beforeEach, expect, test, vi } from 'vitest';
import { page as browser } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { en } from '#lib/core/texts/en.ts';
import { setLocale } from '#lib/core/translate.svelte.ts';
import BesideColumnLayout from './BesideColumnLayout.svelte';

const place = vi.hoisted(() => (path: string) => ({
  url: new URL(path, 'https://dovrane.example'),
  route: { id: path },
}));
const router = vi.hoisted(() => ({ to: place('/projects/new') }));
vi.mock('$app/state', () => ({ page: place('/projects'), navigating: router }));

beforeEach(() => {
  installDictionary('en', en);
  setLocale('en');
});

const children = createRawSnippet(() => ({ render: () => '<p>Street party</p>' }));

test.each([
  ['/projects/new', 1],
  ['/library', 0],
])('on the way to %s, the area itself waits %d times', async (path, waits) => {
  router.to = place(path);
  render(BesideColumnLayout, { children });
  await expect.element(browser.getByText('Street party')).toBeInTheDocument();
  await vi.dynamicImportSettled();
  expect(browser.getByText('Opening the page…').elements()).toHaveLength(waits);
});
