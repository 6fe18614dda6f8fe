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
