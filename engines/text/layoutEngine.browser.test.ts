import { afterEach, expect, test, vi } from 'vitest';
import { otherFamiliesIn } from '../fonts/catalogue.ts';
import { createFontLoader } from '../fonts/fontLoader.ts';
import { loadLayoutEngine } from './loadLayoutEngine.ts';
import { MIXED_DIGEST, MIXED_TEXT, setRuns } from './samples/mixedText.ts';

afterEach(() => vi.restoreAllMocks());

test('a page paints the same bytes as a program, once the engine could be fetched', async () => {
  vi.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new TypeError('offline'));
  await expect(loadLayoutEngine()).rejects.toThrow('offline');
  const { LayoutEngine } = await loadLayoutEngine();

  globalThis.__DV_FONT_BASE = '/slides';
  const engine = new LayoutEngine();
  const loader = createFontLoader(LayoutEngine);
  const text = MIXED_TEXT.map((run) => run.text).join('');
  const families = ['Times New Roman', 'Calibri', ...otherFamiliesIn(text)];
  expect(await loader.loadFallbackFont(engine)).toBe(4);
  expect(await loader.loadUsedFonts({ usedFonts: () => JSON.stringify(families) }, engine)).toBe(
    13,
  );
  expect(await loader.loadFontFamilies(engine, ['Arial', 'Times'])).toBe(0);

  setRuns(engine, MIXED_TEXT, { size: 18, width: 460, lineFactor: 1.2 });
  const pixels = engine.renderRgba(480, Math.ceil(engine.contentHeight()), 0);
  const digest = await crypto.subtle.digest('SHA-256', new Uint8Array(pixels));
  const hex = Array.from(new Uint8Array(digest), (byte) => byte.toString(16).padStart(2, '0'));
  expect(hex.join('')).toBe(MIXED_DIGEST);
  await vi.waitFor(() => expect(document.fonts.check('16px Tinos')).toBe(true));
});

test('letters that no file has are those of the browser', async () => {
  const { LayoutEngine } = await loadLayoutEngine();
  globalThis.__DV_FONT_BASE = '/slides';
  const engine = new LayoutEngine();
  await createFontLoader(LayoutEngine).loadFallbackFont(engine);
  const canvas = document.createElement('canvas').getContext('2d', { willReadFrequently: true });
  if (!canvas) throw new Error('no canvas');
  // Whatever fonts there are; letters that join, stand below each other or have colours among them.
  for (const letters of ['字', 'क्षि', 'ܫܠܡ', 'ಕ್ಷ', '😀']) {
    canvas.font = 'bold 40px sans-serif';
    setRuns(engine, [{ text: letters, bold: true }], { size: 40, width: 400 });
    const { width } = canvas.measureText(letters);
    // Small letters stand on whole pixels in some fonts.
    expect(Math.abs(engine.contentWidth() - width), letters).toBeLessThan(0.05 * width + 1);

    canvas.clearRect(0, 0, 300, 150);
    canvas.fillText(letters, 0, Math.round(engine.lineBaselines()[0] ?? 0));
    const wanted = canvas.getImageData(0, 0, 300, 80).data;
    const painted = engine.renderRgba(300, 80, 0);
    const differing = painted.filter((value, at) => Math.abs(value - (wanted[at] ?? 0)) > 64);
    const inked = painted.filter((value, at) => at % 4 === 3 && value > 128);
    expect(inked.length, letters).toBeGreaterThan(50);
    expect(differing.length, letters).toBe(0);
  }
});
