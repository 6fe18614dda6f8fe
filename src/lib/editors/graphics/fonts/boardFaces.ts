import { createFaceCache, type FaceCache } from '@dovrane/engines/graphics/fonts/faceCache.ts';
import { showBoardFonts } from '@dovrane/engines/graphics/fonts/fontsInPage.ts';
import { SvelteMap } from 'svelte/reactivity';

/** Made before anything asks: a map that is made while something is computed does not make that be computed again. */
const faces = createFaceCache(new SvelteMap());

/** The fonts of graphics for this page. Whatever asks `faceOf` for a face is computed again when that has come. */
export function boardFaces(): FaceCache {
  globalThis.__DV_FONT_BASE ??= '/slides';
  showBoardFonts();
  return faces;
}
