import { expect, test } from 'vitest';
import { draw } from '../draw/drawn.ts';
import { boardFontCss, fontSlug, fontStack } from './boardFonts.ts';
import { fontStyleFor, inlineFontFaces, parseUnicodeRange } from './embedFonts.ts';
import { fontDataInNode } from './fontsInNode.ts';
import { collectFontUsage, type FontUsage } from './fontUsage.ts';

test.each([
  ['Lora', '"Lora", Georgia, serif'],
  [' IBM plex mono ', '"IBM Plex Mono", monospace'],
  ['Comic Sans MS', '"Comic Sans MS", system-ui, sans-serif'],
  [' ', 'var(--font-display), system-ui, sans-serif'],
])('the family "%s" is followed by what stands in for it', (family, stack) => {
  expect(fontStack(family)).toBe(stack);
});

test('a family has a name for addresses', () => {
  expect(fontSlug('(Playfair) Display')).toBe('playfair-display');
});

test.each([
  [
    'U+0000-00FF, u+0131, U+02??',
    [
      [0, 255],
      [305, 305],
      [512, 767],
    ],
  ],
  ['U+0000-00FF, U+ZZ', null],
  [' , ', null],
])('the letters of "%s"', (value, ranges) => {
  const expected = ranges && ranges.map(([from, to]) => ({ from, to }));
  expect(parseUnicodeRange(value)).toEqual(expected);
});

test('letters count for the font that they stand in, also within a text', () => {
  const part = draw('tspan', { 'font-weight': 700, 'font-style': ' italic' }, 'b😀');
  const drawing = draw(
    'g',
    { 'font-family': 'Lora' },
    draw('text', { 'font-family': "'Inter', sans-serif", 'font-weight': 500 }, 'aa', part),
    draw('text', { 'font-family': 'var(--font-display), system-ui' }, 'c'),
    draw('text', {}, 'd'),
  );
  expect(collectFontUsage(drawing)).toEqual(
    new Map([
      [
        'Inter',
        { codePoints: new Set([97, 98, 0x1f600]), weights: new Set([500, 700]), italic: true },
      ],
      [
        'var(--font-display)',
        { codePoints: new Set([99]), weights: new Set([400]), italic: false },
      ],
    ]),
  );
});

const usage = (letters: string, weight: number, italic = false): FontUsage => ({
  codePoints: new Set(Array.from(letters, (letter) => letter.codePointAt(0) ?? 0)),
  weights: new Set([weight]),
  italic,
});

test.each<[string, usage: FontUsage | undefined, files: string[]]>([
  ['the nearest weight', usage('a', 500), ['a-400']],
  ['only the letters that there are', usage('я', 700), ['b-700-cyrillic']],
  ['slanted and upright ones', usage('a', 400, true), ['a-400', 'c-400-italic']],
  ['all, as long as nobody knows', undefined, ['a-400', 'b-700', 'b-700-cyrillic', 'c-400-italic']],
])('a drawing takes along %s', async (_, usage, files) => {
  const rule = (file: string, more: string) =>
    `@font-face { font-family: 'Own'; src: url( "/x/${file}.woff2" ) format("woff2"), url(${file}.ttf); ${more} }`;
  const css = [
    rule('a-400', 'font-weight: 400; unicode-range: U+0-FF'),
    rule('b-700', 'font-weight: 700; unicode-range: U+0-FF'),
    rule('b-700-cyrillic', 'font-weight: 700; unicode-range: U+4??'),
    rule('c-400-italic', 'font-weight: 400; font-style: italic'),
    rule('gone', 'font-weight: 400'),
    rule('other', '').replace('Own', 'Other'),
  ].join('\n');
  const inlined = await inlineFontFaces(
    css,
    [' Own ', ''],
    async (file) => (file === 'gone.woff2' ? undefined : `data:${file}`),
    new Map(usage && [['Own', usage]]),
  );
  expect([...inlined.matchAll(/"data:(.*?)\.woff2"/g)].map(([, file]) => file)).toEqual(files);
});

test('a graphic in Lora takes along one face, and whose it is', async () => {
  const style = await fontStyleFor(new Map([['Lora', usage('a', 700)]]), fontDataInNode);
  expect(style).toMatch(
    /^\/\* Lora\nCopyright 2011 The Lora Project Authors[^*]*\n\*\/\n@font-face/,
  );
  expect(style.match(/url\("data:font\/woff2;base64,d09GMg/g)).toHaveLength(1);
  expect(boardFontCss('/slides/fonts').match(/@font-face/g)).toHaveLength(26);
});
