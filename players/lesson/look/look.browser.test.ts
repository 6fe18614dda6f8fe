import { expect, test, vi } from 'vitest';
import { render } from 'vitest-browser-svelte';
import { applyTheme } from './applyTheme.ts';
import { bootOfflineIcons } from './offlineIcons.ts';
import ThemedIcons from './samples/ThemedIcons.svelte';

test('a theme is written on an element, and another one takes its place', () => {
  const element = document.createElement('div');
  document.body.append(element);
  applyTheme(element, 'sienna', 'olive');
  applyTheme(element, 'nowhere');
  const { style, dataset } = element;
  expect(dataset).toMatchObject({
    dvTheme: 'corporate',
    dvDensity: 'balanced',
    dvClosing: 'centred',
  });
  expect(style.getPropertyValue('--dv-old-primary')).toBe('#1d4f91');
  expect(style.getPropertyValue('--color-primary-500')).toBe('#1d4f91');
  expect(style.getPropertyValue('--color-accent-700')).toMatch('70%, black');
  expect(style.getPropertyValue('--color-accent-800')).toBe('');
  expect(getComputedStyle(element).getPropertyValue('--font-heading')).toMatch(
    '"Calibri", "Inter"',
  );
  element.remove();
});

test('icons follow the theme, come with an exported page, or are looked for', async () => {
  vi.stubGlobal('__DOVRANE_ICONIFY_SUBSET__', {
    ph: { prefix: 'ph', width: 256, height: 256, icons: { llama: { body: '<path d="M1 1h9"/>' } } },
    broken: null,
  });
  bootOfflineIcons();
  const findOutline = vi.fn(async (_: string, name: string) =>
    name === 'moon' ? { body: '<path d="M2 2h9"/>', width: 32, height: 32 } : undefined,
  );
  const names = ['fa-solid fa-house', 'llama', 'moon', 'nothing'];
  const shown = await render(ThemedIcons, { theme: 'sienna', names, findOutline });
  const boxes = () =>
    [...shown.container.querySelectorAll('.dynamic-icon')].map(
      (icon) => icon.querySelector('svg')?.getAttribute('viewBox') ?? '',
    );
  await expect.poll(boxes).toEqual(['0 0 256 256', '0 0 256 256', '0 0 32 32', '']);
  await expect.element(shown.getByRole('img', { name: 'home' })).toBeVisible();

  await shown.rerender({ theme: 'academic' });
  await expect.poll(boxes).toEqual(['0 0 24 24', '', '0 0 32 32', '']);
  const line = shown.container.querySelector('[stroke-width]');
  expect(line && getComputedStyle(line).strokeWidth).toBe('1.7px');
  vi.unstubAllGlobals();
});
