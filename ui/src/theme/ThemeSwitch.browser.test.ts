import '../styles/index.css';
import { afterEach, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { stampTheme, type Theme } from './theme.ts';
import ThemeSwitch from './ThemeSwitch.svelte';

const labels = { label: 'Theme', light: 'Light', dark: 'Dark', system: 'System' };
const metas = () =>
  [...document.querySelectorAll<HTMLMetaElement>('meta[name="theme-color"]')].map(
    ({ content, media }) => [content, media],
  );

afterEach(() => stampTheme('system'));

test('it adopts the theme of the page, then stores and shows each choice', async () => {
  stampTheme('dark');
  await render(ThemeSwitch, { labels });
  await expect.element(page.getByRole('radio', { name: 'Dark' })).toBeChecked();

  await userEvent.click(page.getByText('Light'));
  expect(document.cookie).toContain('dovrane_theme=light');
  expect(document.documentElement.dataset['theme']).toBe('light');
  expect(metas()).toEqual([['#f4efe6', '']]);

  await userEvent.keyboard('{ArrowRight}');
  await expect.element(page.getByRole('radio', { name: 'System' })).toBeChecked();
  expect(document.cookie).not.toContain('dovrane_theme');
  expect(document.documentElement.dataset['theme']).toBeUndefined();
  expect(metas()).toEqual([
    ['#f4efe6', '(prefers-color-scheme: light)'],
    ['#12110f', '(prefers-color-scheme: dark)'],
  ]);
});

test('a choice is stored before it is shown', async () => {
  const seen: [Theme, string | undefined][] = [];
  const write = (theme: Theme) => seen.push([theme, document.documentElement.dataset['theme']]);
  await render(ThemeSwitch, { labels, theme: null, write });
  await userEvent.click(page.getByText('Dark'));
  expect(seen).toEqual([['dark', undefined]]);
});
