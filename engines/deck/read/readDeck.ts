import { otherFamiliesIn } from '../../fonts/catalogue.ts';
import { recordIn } from '../../lessons/kinds/members.ts';
import { withPictures } from '../../lessons/kinds/pictures.ts';
import { UnreadableFile } from '../../office/unreadableFile.ts';
import { mediaTypeOf } from '../mediaType.ts';
import type { ReadDeck, ReadSlide } from '../scene.ts';
import { openDeckFile, type DeckFile } from './deckFile.ts';
import { learningInFile, type LayerInFile } from './learningLayer.ts';
import { numberOf, partOf } from './names.ts';
import { readSlide } from './readSlide.ts';

/** A sheet of 13⅓ by 7½ inches, as programs begin one. */
const USUAL_SIZE: [number, number] = [12_192_000, 6_858_000];

/**
 * Reads a presentation. Throws `UnreadableFile` when it is none; a slide that is broken leaves the others there. A long
 * deck takes a while: `untilShown` reads no further than the first slide that is not hidden, to show it meanwhile.
 */
export function readDeck(bytes: Uint8Array, { untilShown = false } = {}): ReadDeck {
  const deck = openDeckFile(bytes);
  const size = sizeOf(deck);
  const first = numberOf(deck.presentation.get('firstSlideNum')) ?? 1;

  const slides: ReadSlide[] = [];
  const unreadable: number[] = [];
  for (const [at, slide] of deck.slides.entries()) {
    try {
      slides.push(readSlide(deck, { ...slide, number: first + at, size }));
    } catch {
      // Whatever is wrong with a slide of somebody else's file: it is named, and the others can be shown.
      unreadable.push(at);
    }
    if (untilShown && slides.some(({ scene }) => !scene.hidden)) break;
  }
  if (slides.length === 0 && unreadable.length > 0)
    throw new UnreadableFile('damaged', 'all slides');
  const learning = withMediaNames(deck, learningInFile(deck));
  return { size, slides, media: deck.media(), fonts: fontsOf(slides), unreadable, learning };
}

/** Questions call their pictures as scenes do. */
function withMediaNames(deck: DeckFile, layer: LayerInFile): LayerInFile {
  const nameOf = (part: string) =>
    mediaTypeOf(part) !== undefined && deck.package.has(part) ? deck.mediaName(part) : part;
  const objects = Object.entries(layer['objects'] ?? {}).map(([id, block]) => [
    id,
    withPictures(recordIn(block)['kind'], block, nameOf),
  ]);
  return { ...layer, ...(objects.length > 0 && { objects: Object.fromEntries(objects) }) };
}

export function sizeOf({ presentation }: DeckFile): [number, number] {
  const written = partOf(presentation, 'sldSz');
  const [w, h] = [numberOf(written?.get('cx')) ?? 0, numberOf(written?.get('cy')) ?? 0];
  return w > 0 && h > 0 ? [w, h] : USUAL_SIZE;
}

export function fontsOf(slides: readonly Pick<ReadSlide, 'scene'>[]): string[] {
  const fonts = new Set<string>();
  for (const { scene } of slides) {
    for (const { paras = [] } of [...scene.shapes, ...(scene.backdrop ?? [])]) {
      for (const { f, t } of paras.flat()) {
        if (f) fonts.add(f);
        if (!/^[\0-\x7f]*$/.test(t)) for (const other of otherFamiliesIn(t)) fonts.add(other);
      }
    }
  }
  return [...fonts];
}
