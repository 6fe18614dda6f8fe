import { themeOrDefault } from '@dovrane/engines/themes/findTheme.ts';
import { isRecord } from '#lib/bridge/runEvents/payload.ts';

/** The document of a package, as far as every kind of it has the same members. */
export interface PresentationDocument {
  meta: { title: string };
  visual_style: unknown;
  palette_id?: string;
  canvas: unknown;
  slides: Record<string, unknown>[];
  [other: string]: unknown;
}

/** Says what is wrong with the document, for the person who opened it. */
export class DeckRefused extends Error {}

/** Fills in what a document leaves out. Throws `DeckRefused` for one that has something else than slides. */
export function checkPresentationDeck(document: unknown): PresentationDocument {
  if (!isRecord(document)) throw new DeckRefused('Presentation data must be an object.');
  const { meta, visual_style, palette_id, canvas, slides, ...others } = document;
  const about = isRecord(meta) ? meta : {};
  return {
    ...others,
    meta: { ...about, title: typeof about['title'] === 'string' ? about['title'] : 'Presentation' },
    visual_style: visual_style ?? themeOrDefault('').id,
    ...(typeof palette_id === 'string' && { palette_id }),
    canvas: canvas ?? { width: 1920, height: 1080 },
    slides: Array.isArray(slides) ? slides.map(checkSlide) : [],
  };
}

function checkSlide(slide: unknown, index: number): Record<string, unknown> {
  if (isRecord(slide)) {
    if (isRecord(slide['scene']) || Array.isArray(slide['objects'])) return slide;
    const { template } = slide;
    if (typeof template === 'string') {
      throw new DeckRefused(
        `Slide ${index + 1} is a "${template}" descriptor: the slide templates were set aside and nothing composes one.`,
      );
    }
  }
  throw new DeckRefused(
    `Slide ${index + 1} is neither an expanded slide nor a template descriptor.`,
  );
}
