import type { NewDeck } from './newSlide.ts';
import { writeDeck } from './writeDeck.ts';
import { layoutOf, putSlide } from './writeSlide.ts';

/** The bytes of a `.pptx` from our own template. */
export const newDeck = ({ title, language, slides }: NewDeck): Uint8Array =>
  writeDeck({
    title,
    language,
    slides: slides.map((slide) => ({
      layout: layoutOf(slide),
      notes: slide.notes,
      put: (at) => putSlide(slide, at, title),
    })),
  });
