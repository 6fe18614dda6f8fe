import { expect, test, vi } from 'vitest';
import { addPaletteSource, answersQuery, askPaletteSources } from './paletteSources.ts';

const offer = (id: string) => ({ id, group: 'go', label: id }) as const;

test('a source that fails or takes too long leaves the others as they are', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const stops = [
    addPaletteSource(() => Promise.reject(new Error('no service'))),
    addPaletteSource(
      (_, signal) =>
        new Promise((_, fail) => signal.addEventListener('abort', () => fail(signal.reason))),
    ),
    addPaletteSource((query) => [offer(`found ${query}`)]),
  ];
  const ask = () => askPaletteSources('tea', new AbortController().signal);
  expect(await ask()).toEqual([offer('found tea')]);
  for (const stop of stops) stop();
  expect(await ask()).toEqual([]);
});

test.each([
  ['', 'Home', true],
  ['cafe', 'Ordering in a café', true],
  ['CAFÉ ord', 'Ordering in a café', true],
  ['dering', 'Ordering in a café', false],
  ['déco', 'Se déconnecter', true],
  ['inscr', 'Terminer l’inscription', true],
  ['café tea', 'Ordering in a café', false],
])('“%s” is answered by “%s”: %s', (query, text, expected) => {
  expect(answersQuery(query, text)).toBe(expected);
});
