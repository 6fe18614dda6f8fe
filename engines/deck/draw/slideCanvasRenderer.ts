import { createFontLoader, type FontLoader } from '../../fonts/fontLoader.ts';
import { loadLayoutEngine } from '../../text/loadLayoutEngine.ts';

/** What a page needs to draw slides. */
export { loadLayoutEngine } from '../../text/loadLayoutEngine.ts';
export { decodeMediaImages } from './pictures/decodeMediaImages.ts';
export { renderSlideScene } from './renderSlideScene.ts';

const fonts = async () =>
  createFontLoader((await loadLayoutEngine()).LayoutEngine, { named: true });

/** Both tell how many files they have added. */
export const loadFallbackFont: FontLoader['loadFallbackFont'] = async (engine) =>
  (await fonts()).loadFallbackFont(engine);

export const loadUsedFonts: FontLoader['loadUsedFonts'] = async (deck, engine) =>
  (await fonts()).loadUsedFonts(deck, engine);
