import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { createFontLoader, type FontTaker } from './fontLoader.ts';

const FONT = Uint8Array.of(0, 1, 0, 0, 42);
const engine = () => ({ addFont: vi.fn<FontTaker['addFont']>() });
const files = new Map<string, Uint8Array<ArrayBuffer> | string>();

/** Each test has families of its own: what a page has fetched, it keeps. */
const loader = createFontLoader({
  fontAssets: (name) =>
    name === 'broken' ? '{' : JSON.stringify({ family: name, paths: [`${name}.ttf`] }),
});

beforeEach(() => {
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (address) => {
    const file = files.get(String(address));
    return file === undefined ? new Response('', { status: 404 }) : new Response(file);
  });
  globalThis.__DV_FONT_BASE = '/slides';
});

afterEach(() => {
  vi.restoreAllMocks();
  files.clear();
  globalThis.__DV_FONT_FILES = undefined;
  globalThis.__DV_PACKAGE_FILES__ = undefined;
});

it('fetches a file once for all engines, and gives it to each once', async () => {
  files.set('/slides/fonts/one.ttf', FONT);
  const [first, second] = [engine(), engine()];
  const counts = await Promise.all([
    loader.loadFontFamilies(first, ['one', 'broken']),
    loader.loadUsedFonts({ usedFonts: () => '["one"]' }, first),
    loader.loadFontFamilies(second, ['one']),
  ]);
  expect(counts).toEqual([1, 0, 1]);
  expect(first.addFont).toHaveBeenCalledExactlyOnceWith(FONT);
  expect(fetch).toHaveBeenCalledTimes(1);
  expect(await loader.loadUsedFonts({ usedFonts: () => 'no list' }, first)).toBe(0);
});

it('asks again for what failed, and refuses what is no font', async () => {
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  const taker = engine();
  expect(await loader.loadFontFamilies(taker, ['two'])).toBe(0);
  files.set('/slides/fonts/two.ttf', '<!doctype html>');
  expect(await loader.loadFontFamilies(taker, ['two'])).toBe(0);
  expect(warned).toHaveBeenCalledWith(
    '[fonts] /slides/fonts/two.ttf answered 15 bytes that are not a font — skipped',
  );
  files.set('/slides/fonts/two.ttf', FONT);
  expect(await loader.loadFontFamilies(taker, ['two'])).toBe(1);
});

it('takes embedded files from the page, and only those that are offered', async () => {
  globalThis.__DV_FONT_BASE = '.';
  globalThis.__DV_PACKAGE_FILES__ = { 'fonts/three.ttf': btoa(String.fromCharCode(...FONT)) };
  globalThis.__DV_FONT_FILES = [];
  expect(await loader.loadFontFamilies(engine(), ['three'])).toBe(0);
  globalThis.__DV_FONT_FILES = ['three.ttf'];
  expect(await loader.loadFontFamilies(engine(), ['three', 'four'])).toBe(1);
  expect(fetch).not.toHaveBeenCalled();
});

it('fetches only the faces that letters are set in, or the nearest of their family', async () => {
  const faces = ['regular', 'bold', 'italic'];
  const few = createFontLoader({
    fontAssets: (family) =>
      JSON.stringify({ family, paths: faces.slice(0, family.length).map((face) => family + face) }),
  });
  const expected = ['abcregular', 'abcbold', 'abbold', 'aregular'].map(
    (file) => `/slides/fonts/${file}`,
  );
  for (const file of expected) files.set(file, FONT);
  const plain = { bold: false, italic: false };
  const wanted = [
    { family: 'abc', ...plain },
    { family: 'abc', ...plain, bold: true },
    { family: 'ab', bold: true, italic: true },
    { family: 'a', bold: true, italic: true },
  ];
  expect(await few.loadFaces(engine(), wanted)).toBe(4);
  expect(vi.mocked(fetch).mock.calls.map(([address]) => address)).toEqual(expected);
});
