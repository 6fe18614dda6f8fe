import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { expect, it } from 'vitest';
import { ServedFont } from '../text/servedFont.ts';
import { startShaping } from '../text/shapingLibrary.ts';
import { filesOf, hasRareLetters, isForOthers, offeredFonts, familyFor } from './catalogue.ts';

const { resolve } = createRequire(import.meta.url);
const folder = join(import.meta.dirname, '../../static/slides/fonts');

it('every family that people choose has all letters that do not count as rare', () => {
  const shaping = startShaping(
    new WebAssembly.Module(readFileSync(resolve('harfbuzzjs/dist/harfbuzz.wasm'))),
  );
  const families = new Set(offeredFonts.map(familyFor).filter((name) => !isForOthers(name)));
  // Up to the arrows, from where on other families help out. A soft hyphen is seen in none.
  const letters = Array.from({ length: 0x2190 - 0x20 }, (_, at) => at + 0x20).filter(
    (letter) =>
      !(letter >= 0x7f && letter < 0xa0) &&
      letter !== 0xad &&
      !(letter >= 0x600 && letter < 0x1e00) &&
      !hasRareLetters(String.fromCodePoint(letter)),
  );
  expect(letters.length).toBeGreaterThan(300);
  for (const family of families) {
    const [regular = ''] = filesOf(family);
    const font = new ServedFont(shaping, readFileSync(join(folder, regular)));
    const missing = letters.filter((letter) => font.glyphOf(letter) === 0);
    expect(
      missing.map((letter) => letter.toString(16)),
      family,
    ).toEqual([]);
    font.free();
  }
});
