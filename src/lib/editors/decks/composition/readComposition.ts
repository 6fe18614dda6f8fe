import { readSlide, type CompositionSlide } from '@dovrane/engines/deck/composition/readSlide.ts';
import * as v from 'valibot';
import { themeOrDefault } from '@dovrane/engines/themes/findTheme.ts';
import type { Theme } from '@dovrane/engines/themes/theme.ts';
import { checkPresentationDeck } from '../viewer/checkPresentationDeck.ts';

export interface Composition {
  title: string;
  theme: Theme;
  paletteId: string | undefined;
  canvas: { width: number; height: number };
  slides: CompositionSlide[];
  /** What its author got wrong, slide by slide. */
  wrong: string[];
}

const side = (usual: number) =>
  v.optional(v.fallback(v.pipe(v.number(), v.minValue(1)), usual), usual);
const canvasSchema = v.fallback(v.object({ width: side(1920), height: side(1080) }), {
  width: 1920,
  height: 1080,
});

/** Reads a presentation that was laid out as objects. Throws `DeckRefused` for one that has something else than slides. */
export function readComposition(document: unknown): Composition {
  const { meta, visual_style, palette_id, canvas, slides } = checkPresentationDeck(document);
  const size = v.parse(canvasSchema, canvas);
  const wrong: string[] = [];
  return {
    title: meta.title,
    theme: themeOrDefault(typeof visual_style === 'string' ? visual_style : ''),
    paletteId: palette_id,
    canvas: size,
    slides: slides.map((slide, index) =>
      readSlide(slide, {
        index,
        canvas: { w: size.width, h: size.height },
        tell: (what) => wrong.push(`slide ${index + 1}, ${what}`),
      }),
    ),
    wrong,
  };
}
