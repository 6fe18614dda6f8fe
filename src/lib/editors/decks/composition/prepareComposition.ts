import type { CompositionSlide } from '@dovrane/engines/deck/composition/readSlide.ts';
import { readComposition } from '@dovrane/engines/deck/composition/readComposition.ts';
import { besideDeck } from '@dovrane/engines/deck/read/references.ts';
import type { Theme } from '@dovrane/engines/themes/theme.ts';
import type { ResolveMedia } from './mediaSource.svelte.ts';

interface PreparedComposition {
  slide: CompositionSlide;
  theme: Theme;
  canvas: { w: number; h: number };
  resolveMedia: ResolveMedia;
}

/**
 * What a still view needs of the first slide; undefined where there is none. The paths that a composition names lie
 * beside it, and become those of its artefact, whose addresses `urlOf` gives.
 */
export function prepareComposition(
  composition: unknown,
  urlOf: (path: string) => string,
): PreparedComposition | undefined {
  const resolveMedia: ResolveMedia = (address) => {
    const path = besideDeck(address);
    return { value: path === undefined ? address : urlOf(path) };
  };
  try {
    const { slides, theme, canvas } = readComposition(composition, () => {});
    const [slide] = slides;
    return slide && { slide, theme, canvas, resolveMedia };
  } catch {
    // Whoever wrote it was told; here it stays empty.
    return undefined;
  }
}
