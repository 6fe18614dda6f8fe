import type {
  ChapterRecord,
  CrdtPresentation,
  DesignRecord,
  LayoutRecord,
  SectionRecord,
} from '@dovrane/engines/deck/crdtPresentation.ts';
import { listIn } from '@dovrane/engines/deck/snapshot/readJson.ts';
import { isForOthers } from '@dovrane/engines/fonts/catalogue.ts';
import * as v from 'valibot';
import type { EditedDeck } from '../editedDeck.ts';

const text = v.string();
const LAYOUT = v.object({ id: text, name: text, type: text, phCount: v.number() });
const SECTION = v.object({ id: text, name: text, slides: v.array(text) });
const CHAPTER = v.object({
  id: text,
  name: text,
  slides: v.array(v.number()),
  intro: v.optional(v.number()),
});
const DESIGN = v.object({
  id: text,
  name: text,
  bg: text,
  ink: text,
  title: text,
  accents: v.array(text),
  bodyFont: text,
  displayFont: text,
});

/** The records in a list that the deck answers. */
function recordsIn<Record>(json: string, schema: v.GenericSchema<unknown, Record>): Record[] {
  return listIn(json).flatMap((one) => {
    const found = v.safeParse(schema, one);
    return found.success ? [found.output] : [];
  });
}

export const layouts = (core: CrdtPresentation): LayoutRecord[] =>
  recordsIn(core.layoutsJson(), LAYOUT);

export const sections = (core: CrdtPresentation): SectionRecord[] =>
  recordsIn(core.sectionsJson(), SECTION);

export const chapters = (core: CrdtPresentation): ChapterRecord[] =>
  recordsIn(core.chaptersJson(), CHAPTER);

export const hiddenSlides = (core: CrdtPresentation): number[] =>
  recordsIn(core.hiddenSlidesJson(), v.number());

export const usedFonts = (core: CrdtPresentation): string[] =>
  recordsIn(core.usedFonts(), text).filter((family) => !isForOthers(family));

/** One that somebody chose is that of the masters from then on. */
export function activeDesign(core: CrdtPresentation): DesignRecord | null {
  const designs = recordsIn(core.designsJson(), DESIGN);
  return designs.find(({ id }) => id === core.currentDesignId()) ?? designs[0] ?? null;
}

/** One slide without a word or a picture of its own. */
export function isBlank({ slideCount, slides, core }: EditedDeck): boolean {
  if (slideCount > 1) return false;
  const isEmpty = slides.of(0).shapes.every((shape) => {
    const { paras = [], img, chart, media, cell, fill, line } = shape;
    const words = paras.flat().some(({ t }) => t !== '');
    return !words && !img && !chart && !media && !cell && !fill && !line;
  });
  return isEmpty && core.slideNotes(0) === '';
}
