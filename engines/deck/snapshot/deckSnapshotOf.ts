import * as v from 'valibot';
import type { DeckReader } from './deckReader.ts';
import { isScene, USUAL_SIZE, type DeckSnapshot, type SnapshotSlide } from './deckSnapshot.ts';
import { listIn, parsed } from './readJson.ts';
import { slideInteractiveObjects } from './slideInteractiveObjects.ts';

/** A slide that cannot be read is left out; the others keep their order. */
export function deckSnapshotOf(deck: Omit<DeckReader, 'mediaNames' | 'mediaBytes'>): DeckSnapshot {
  const [width, height] = deck.slideSize();
  const cx = width > 0 ? width : USUAL_SIZE[0];
  const cy = height > 0 ? height : USUAL_SIZE[1];
  const objects = deck.elearningObjectsJson();
  const slides = Array.from({ length: deck.slideCount() }, (_, slide): SnapshotSlide[] => {
    const scene = parsed(deck.slideJson(slide));
    if (!isScene(scene)) return [];
    const uid = deck.slideUid(slide);
    const blocks = slideInteractiveObjects(objects, scene, uid);
    return [{ scene, uid, notes: deck.slideNotes(slide), anims: scene.anims ?? [], blocks }];
  });
  return {
    cx,
    cy,
    aspect: cy / cx,
    slides: slides.flat(),
    fonts: listIn(deck.usedFonts()).filter((name) => typeof name === 'string'),
    chapters: listIn(deck.chaptersJson()),
    vars: listIn(deck.elearningVarsJson()),
    events: listIn(deck.elearningEventsFullJson()),
    design: designIn(deck.designsJson(), deck.currentDesignId()),
  };
}

const DESIGN = v.object({
  id: v.string(),
  title: v.fallback(v.string(), ''),
  accents: v.fallback(v.array(v.string()), []),
  bodyFont: v.fallback(v.string(), ''),
  displayFont: v.fallback(v.string(), ''),
});

function designIn(json: string, current: string): DeckSnapshot['design'] {
  const designs = current ? listIn(json).filter((one) => v.is(DESIGN, one)) : [];
  const found = designs.find(({ id }) => id === current);
  if (!found) return null;
  const { title, accents, bodyFont, displayFont } = v.parse(DESIGN, found);
  const colour = accents[0] || title;
  return { accent: colour ? `#${colour}` : '', bodyFont, displayFont };
}
