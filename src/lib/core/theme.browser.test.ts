import { toStore } from 'svelte/store';
import { expect, test } from 'vitest';
import { currentTheme, effectiveTheme, setTheme, themeFromCookie } from './theme.svelte.ts';

const barColours = () =>
  [...document.querySelectorAll<HTMLMetaElement>('meta[name="theme-color"]')].map(
    ({ content, media }) => [content, media],
  );

test('a theme is drawn, remembered and followed', async () => {
  const shown: string[] = [];
  const stop = toStore(effectiveTheme).subscribe((theme) => shown.push(theme));

  setTheme('dark');
  setTheme('light');
  await expect.poll(() => shown.at(-1)).toBe('light');
  expect(document.documentElement.dataset['theme']).toBe('light');
  expect(themeFromCookie()).toBe('light');
  expect(localStorage.getItem('dovrane.theme')).toBe('light');
  expect(barColours()).toEqual([['#f4efe6', '']]);
  stop();
});

test('what is no theme follows the system', () => {
  setTheme('sepia');
  expect([currentTheme(), themeFromCookie()]).toEqual(['system', 'system']);
  expect(document.documentElement.dataset['theme']).toBe('system');
  expect(document.cookie).not.toContain('dovrane_theme');
  expect(barColours()).toEqual([
    ['#f4efe6', '(prefers-color-scheme: light)'],
    ['#12110f', '(prefers-color-scheme: dark)'],
  ]);
});
