import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { FaceData } from '../text/faceData.ts';
import { compileFace } from '../text/compileFace.ts';
import { measureTextLines } from '../text/measureLines.ts';
import type { TextRun } from '../text/styleRuns.ts';
import { boardFamilies, boardFontCss } from './boardFonts.ts';
import { fontStyleFor } from './embedFonts.ts';
import { createFaceCache } from './faceCache.ts';
import { fetchFontData } from './fontsInPage.ts';
import { collectFontUsage } from './fontUsage.ts';

/** The Greek and the Cyrillic line are for the fonts that have such letters. */
const LINES = [
  'The quick brown fox jumps over the lazy dog, 1234567890 times!',
  'AVATAR Tokyo, Year, Wave, P.A. "To" — LT Vy 7.5 fi fl ff ffi',
  'Où l’été s’achève : « cœur », “naïveté” ; ÆØÅ ŁódŹ Ğ İstanbul',
  'a -> b <= c != d => e 10x20 3:45 (A) [B] {C} €100 50 % © ™',
  'soft\u00adhyphen and a\u200bzero width',
  'Ξεσκεπάζω την ψυχοφθόρα',
  'Съешь ещё этих мягких Гу булок',
];
const WITH_COMBINED_ACCENTS = 'Cafe\u0301 u\u0308ber n\u0303 a\u030a e\u0302 o\u0308 s\u030c';

const style = document.createElement('style');
const svg = document.createElementNS('http://www.w3.org/2000/svg', 'svg');

beforeEach(() => {
  globalThis.__DV_FONT_BASE = '/slides';
  style.textContent = boardFontCss('/slides/fonts');
  document.head.append(style);
  document.body.append(svg);
});
afterEach(() => {
  vi.restoreAllMocks();
  style.remove();
  svg.remove();
});

test.each(boardFamilies)('lines in %s are as wide as browsers draw them', async (family) => {
  const { faceOf } = createFaceCache();
  for (const [weight, italic] of [
    [500, false],
    [700, false],
    [500, true],
    [700, true],
  ] as const) {
    const run = { start: 0, end: 0, family, weight, italic, fontSize: 100 };
    const face = await vi.waitUntil(() => {
      const found = faceOf(run);
      return found === 'pending' ? undefined : found;
    });
    const css = `${italic ? 'italic ' : ''}${weight} 100px "${family}"`;
    expect(await document.fonts.load(css)).toHaveLength(1);
    const lines = LINES.filter((line) => hasLetters(face, line));
    expect(lines.length).toBeGreaterThan(3);
    for (const line of lines) expect(difference(line, css, run, face), line).toBeLessThan(0.001);
    expect(difference(WITH_COMBINED_ACCENTS, css, run, face)).toBeLessThan(0.006);
  }
});

const hasLetters = (face: FaceData, line: string) =>
  Array.from(line).every((letter) => compileFace(face).glyph(letter.codePointAt(0) ?? 0) !== 0);

function difference(line: string, css: string, run: TextRun, face: FaceData): number {
  const text = document.createElementNS('http://www.w3.org/2000/svg', 'text');
  text.style.font = css;
  text.style.textRendering = 'geometricPrecision';
  text.textContent = line;
  svg.replaceChildren(text);
  const { width } = measureTextLines(line, [{ ...run, end: line.length, face }], run.fontSize);
  return Math.abs(width / text.getComputedTextLength() - 1);
}

test('a face is fetched once; one that does not come is none', async () => {
  const fetched = vi
    .spyOn(globalThis, 'fetch')
    .mockResolvedValue(new Response('', { status: 404 }));
  const { faceOf } = createFaceCache();
  const run = {
    start: 0,
    end: 1,
    family: 'Lora',
    weight: 500,
    italic: false,
    fontSize: 10,
  } as const;
  expect([faceOf(run), faceOf({ ...run, fontSize: 12 })]).toEqual(['pending', 'pending']);
  await vi.waitFor(() => expect(faceOf(run)).toBeUndefined());
  expect(fetched).toHaveBeenCalledOnce();
  expect(faceOf({ ...run, family: 'Unknown' })).toBeUndefined();
});

test('a drawing takes the fonts of its letters along', async () => {
  svg.innerHTML =
    '<text font-family="\'Crimson Text\', serif" font-weight="500">a<tspan font-weight="700">b</tspan></text>';
  const css = await fontStyleFor(collectFontUsage(svg), fetchFontData);
  const fonts = css.matchAll(/font-weight: (\d+)[^}]*url\("data:font\/woff2;base64,d09G/g);
  expect([...fonts].map(([, weight]) => weight)).toEqual(['400', '700']);
});
