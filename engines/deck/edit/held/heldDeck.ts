import type { Changed, Held, HeldFile } from '../../../changes/heldFile.ts';
import { digestOf } from '../../../office/digestOf.ts';
import type { Form } from '../../../together/copy.ts';
import { readable, type DeckFile } from '../../read/deckFile.ts';
import { partOf } from '../../read/names.ts';
import { textOfPlace } from '../../read/plainText.ts';
import { stepsIn } from '../looks/timeline.ts';
import { heldBlocks, isBlockNode } from './heldBlocks.ts';
import { holdBody } from './heldBody.ts';
import { slideTrees, type SlideTree } from './slideTrees.ts';

export const DECK: Form = { letters: 'DECK', major: 1, minor: 0 };

/** A node as the changes have it: what it is now follows from that and from the file. */
export interface Now extends Changed<Now> {}

/**
 * The nodes of a deck, by their names:
 *
 *     deck             lists its slides
 *     256              a slide by its key; lists its shapes
 *     256.4            a shape with its text, or a group, which lists others
 *     256.4-r0-c1      a cell of a table with its text
 *     256.notes        what the speaker says
 *     256.steps        lists the steps of its animation: 256.step0
 *     block.q1         what a block says about itself: see `heldBlocks.ts`
 *
 * A name with "~" is that of something made since.
 */
export const ROOT = 'deck';
export const notesOf = (slide: string) => `${slide}.notes`;
export const stepsOf = (slide: string) => `${slide}.steps`;
export const slideOf = (node: string) => node.split('.')[0] ?? '';
export const isMade = (node: string) => node.includes('~');

export interface HeldDeck {
  file: HeldFile<Now>;
  tree: (slide: string) => SlideTree | undefined;
}

export function heldDeck(deck: DeckFile, source: Uint8Array): HeldDeck {
  const tree = slideTrees(deck);
  const blocks = heldBlocks(deck);
  const places = new Map(deck.slides.map(({ key, part }, at) => [key, { part, at }]));

  function read(node: string): Held | undefined {
    if (node === ROOT) return { kids: [...places.keys()] };
    if (isBlockNode(node)) return blocks.read(node);
    const slide = slideOf(node);
    const place = places.get(slide);
    if (!place || isMade(node)) return undefined;
    if (node === notesOf(slide)) return { text: notesIn(deck, place.part) };
    const nodes = tree(slide);
    if (node.startsWith(`${slide}.step`)) {
      const count = nodes ? stepsIn(nodes.root).length : 0;
      return node === stepsOf(slide)
        ? { kids: Array.from({ length: count }, (_, at) => `${slide}.step${at}`) }
        : {};
    }
    const kids = nodes?.kids.get(node);
    const body = partOf(nodes?.elements.get(node), 'txBody');
    return { ...(kids && { kids }), ...(body && { text: holdBody(body) }) };
  }

  return {
    tree,
    file: {
      form: DECK,
      digest: `${digestOf(source)}`,
      rises: 1,
      read,
      stretchOf(node) {
        if (node === ROOT) return { number: 1, nodes: [ROOT] };
        if (isBlockNode(node)) return blocks.stretchOf(node);
        const slide = slideOf(node);
        const place = places.get(slide);
        if (!place || isMade(node)) return undefined;
        return {
          number: place.at + 2,
          // Asked of every slide of a deck, and read only of those that somebody changes.
          get nodes() {
            const steps = read(stepsOf(slide))?.kids ?? [];
            const shapes = tree(slide)?.elements.keys() ?? [slide];
            return [...shapes, notesOf(slide), stepsOf(slide), ...steps];
          },
        };
      },
      make: (_, now) => now,
    },
  };
}

export const notesIn = (deck: DeckFile, part: string) =>
  textOfPlace(readable(deck.package, deck.related('notesSlide', part)), ['body']);
