import { slideKeys } from '@dovrane/engines/deck/edit/reading.ts';
import { branchOf } from '@dovrane/engines/deck/edit/save/storeDeck.ts';
import { addSlide } from '@dovrane/engines/deck/edit/slides/editSlides.ts';
import { insertText } from '@dovrane/engines/deck/edit/text/editText.ts';
import type { SlideScene } from '@dovrane/engines/deck/scene.ts';
import { SlidePictures } from '@dovrane/engines/deck/snapshot/slidePictures.ts';
import { drawSlide } from '../../drawing/drawSlide.ts';
import { picturesOf } from '../canvas/deckPictures.ts';
import type { EditedDeck } from '../editedDeck.ts';
import { canvasHasInk } from './canvasHasInk.ts';

/** Draws slides of each layout in a copy of the deck, which itself stays as it is. */
export interface LayoutPreviewer {
  /** A picture of a slide with these texts in its places, as an address; null when there is none. */
  render(layoutId: string, texts: readonly string[]): Promise<string | null>;
  dispose(): void;
}

/** `width` in pixels. */
export function openLayoutPreviewer(
  { core, aspect, slides, layout, options }: EditedDeck,
  width = 480,
): LayoutPreviewer | null {
  const canvas = document.createElement('canvas');
  canvas.width = width;
  canvas.height = Math.round(width * aspect);
  const context = canvas.getContext('2d', { willReadFrequently: true });
  if (!context) return null;
  const copy = branchOf(core, core.document.branch());
  const pictures = new SlidePictures(picturesOf(copy, options.resolveMedia));
  const [slideWidth] = slides.size;
  const last = slideKeys(copy).at(-1) ?? '';
  let isDisposed = false;

  function sceneWith(layoutId: string, texts: readonly string[]): SlideScene | undefined {
    const key = addSlide(copy, last, layoutId);
    const slide = copy.now.indexOf(key);
    if (key === '') return undefined;
    copy.scene(key);
    for (const [run, text] of texts.entries()) insertText(copy, slide, run, 0, text);
    return copy.scene(key);
  }

  return {
    async render(layoutId, texts) {
      const scene = isDisposed ? undefined : sceneWith(layoutId, texts);
      if (!scene) return null;
      const material = { slideWidth, layout, pictures, isWanted: () => !isDisposed };
      await drawSlide(context, scene, material);
      if (isDisposed) return null;
      if (scene.shapes.length === 0 || canvasHasInk(context)) return canvas.toDataURL();
      // White letters on a white ground can be read on none at all.
      await drawSlide(context, { shapes: scene.shapes }, material);
      return !isDisposed && canvasHasInk(context) ? canvas.toDataURL() : null;
    },
    dispose() {
      isDisposed = true;
      pictures.free();
      copy.free();
    },
  };
}
