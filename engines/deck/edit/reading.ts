import { fontsOf } from '../read/readDeck.ts';
import { partOf } from '../read/names.ts';
import { textOfPlace } from '../read/plainText.ts';
import type { SlideScene } from '../scene.ts';
import { designNow, designsIn } from './now/designs.ts';
import type { OpenDeck } from './openDeck.ts';
import type { DesignRecord } from './records.ts';
import { keyAt, type DeckWriter } from './writer.ts';

// What a deck says of itself. Its slides are known by their keys, and numbered from 0.

export const slideKeys = ({ now }: DeckWriter): string[] => now.slides().map(({ key }) => key);

const NOTHING: SlideScene = { shapes: [] };

/** Whoever asks for it has numbered its shapes and runs anew: commands mean these from then on. */
export const sceneAt = (deck: OpenDeck, slide: number): SlideScene =>
  deck.scene(keyAt(deck, slide) ?? '') ?? NOTHING;

/** Its title, or else its name in the file. */
export function slideName({ now }: DeckWriter, key: string): string {
  const root = now.indexOf(key) < 0 ? undefined : now.root(key);
  const title = textOfPlace(root, ['title', 'ctrTitle']).replaceAll('\n', ' ');
  return title || (partOf(root, 'cSld')?.get('name') ?? '');
}

/** The places of the slides that are passed over. */
export const hiddenSlides = ({ now }: DeckWriter): number[] =>
  now.slides().flatMap(({ key }, at) => (now.isHidden(key) ? [at] : []));

/** Of the slides that were asked for so far. */
export function unreadableSlides(deck: OpenDeck): number[] {
  const read = deck.known();
  return slideKeys(deck).flatMap((key, at) => (read.has(key) && !read.get(key) ? [at] : []));
}

/** The families that text asks for, on the slides that were asked for so far. */
export const usedFonts = (deck: OpenDeck): string[] =>
  fontsOf([...deck.known().values()].filter((slide) => slide !== undefined));

/** The design that somebody chose, or else that of the deck's first master. */
export function currentDesign({ changes, deck }: DeckWriter): DesignRecord | undefined {
  const designs = designsIn(deck);
  const chosen = designNow(changes)?.id;
  return designs.find(({ id }) => id === chosen) ?? designs[0];
}
