import { writeElement } from '../../../office/writeXml.ts';
import { notesOf, stepsOf } from '../held/heldDeck.ts';
import { shapesIn, treeOf } from '../held/slideTrees.ts';
import { stepsIn } from '../looks/timeline.ts';
import { copyBlocks } from '../learning/copyBlocks.ts';
import { globalReferences } from '../now/globalReferences.ts';
import { ensureLayout, layoutPart } from '../now/layouts.ts';
import { moveBy } from '../shapes/copyShapes.ts';
import { putSlide } from '../slides/editSlides.ts';
import { bringPart, bringParts, type Road } from './bringParts.ts';
import type { Home } from './home.ts';
import { takeGround } from './ownGround.ts';
import { takeLook } from './ownLook.ts';

/**
 * Within an edit that names the deck: brings a slide of another one, with its notes. It takes on the design that is here,
 * unless it keeps its look. Answers its key.
 */
export function bringSlide(
  road: Road,
  slide: string,
  { behind, keepsLook = false }: { behind: string; keepsLook?: boolean },
): string {
  const { from, to } = road;
  const { changes, deck } = to;
  const root = from.now.root(slide);
  const context = keepsLook ? from.now.contextOf(slide) : undefined;
  if (!root) return '';
  const part = from.now.slides().find(({ key }) => key === slide)?.part ?? '';
  const whole = globalReferences(root, from.deck, part);
  const home: Home | undefined = context && { deck: from.deck, context };
  if (home) {
    takeGround(whole, home);
    takeLook(whole, home);
    // On a larger slide, all of it stands in the middle.
    const [across = 0, down = 0] = to.size.map((length, side) =>
      Math.max(0, Math.round((length - (from.size[side] ?? 0)) / 2)),
    );
    for (const shape of shapesIn(treeOf(whole))) moveBy(shape, [across, down]);
  }
  bringParts(whole, road, home);
  const type = from.deck.package.xml(from.now.layoutOf(slide) ?? '')?.get('type') ?? 'obj';
  const layout = layoutPart(deck, `std-${type}`) ?? layoutPart(deck, 'std-obj');
  ensureLayout(deck, layout);
  const tree = treeOf(whole);
  const shapes = shapesIn(tree).map((shape) => writeElement(shape));
  for (const shape of shapesIn(tree)) tree?.remove(shape);
  const made = putSlide(to, behind, { layout, xml: writeElement(whole), shapes });
  const notes = from.now.notes(slide);
  if (notes) changes.text(notesOf(made)).insert(0, notes);
  const steps = stepsIn(root).map((_, at) => `${made}.step${at}`);
  changes.placeNew(steps, stepsOf(made));
  copyBlocks(from, to, new Map([[slide, made]]), (picture) => bringPart(road, picture));
  return made;
}
