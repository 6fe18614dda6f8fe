import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { expect, test } from 'vitest';
import { iconFile } from './iconDrawing.ts';
import { iconsIn, matchingIcons } from './iconSets.ts';

const { resolve } = createRequire(import.meta.url);
const setOf = (name: string) =>
  iconsIn(JSON.parse(readFileSync(resolve(`@iconify-json/${name}/icons.json`), 'utf8')));

const strokes = setOf('lucide');

test.each([
  ['Arrow right', 'arrow-right'],
  // What the icon was called before.
  ['alert-circle', 'circle-exclamation-point'],
])('a search for "%s" finds %s', (query, name) => {
  expect(matchingIcons(strokes, query).map((icon) => icon.name)).toContain(name);
});

test('an icon of any form stands in the middle of a square, in its colour', () => {
  const one = setOf('fa6-solid').find(({ name }) => name === '1');
  expect(one && iconFile(one, '#c81e00', 256)).toMatch(
    /^<svg .* width="256" height="256" viewBox="-128 0 512 512" color="#c81e00"><path/,
  );
});
