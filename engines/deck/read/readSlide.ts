import { UnreadableFile } from '../../office/unreadableFile.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import type { ReadSlide, SceneShape, SlideScene } from '../scene.ts';
import { groundOf, readBackground, type ReadPart } from './background.ts';
import type { SlideContext } from './context.ts';
import { readable, readOnce, type DeckFile } from './deckFile.ts';
import type { Fill } from './fills.ts';
import { elementsOf, P, partOf } from './names.ts';
import { oldControl } from './oldPicture.ts';
import { onSlide } from './place.ts';
import { textOfPlace } from './plainText.ts';
import { placeholderOf } from './placeholders.ts';
import { readShapes } from './readShapes.ts';
import { slideContext } from './slideContext.ts';
import { readSteps, readTransition } from './steps.ts';

export interface SlidePlace {
  part: string;
  key: string;
  number: number;
  /** Width and height. */
  size: [number, number];
}

export function readSlide(deck: DeckFile, { part, key, number, size }: SlidePlace): ReadSlide {
  const file = deck.package;
  const slide = readOnce(file, part);
  if (!slide?.is(P, 'sld')) throw new UnreadableFile('incomplete', part);
  const title = textOfPlace(slide, ['title', 'ctrTitle']).replaceAll('\n', ' ');
  return {
    key,
    name: title || (partOf(slide, 'cSld')?.get('name') ?? ''),
    notes: textOfPlace(readable(file, deck.related('notesSlide', part)), ['body']),
    scene: sceneOf(slide, slideContext(deck, { part, root: slide, number }), size),
  };
}

export function sceneOf(
  slide: XmlElement,
  context: SlideContext,
  size: [number, number],
): SlideScene {
  const layout = { root: context.layout, context: context.within(context.layoutPart) };
  const master = { root: context.master, context: context.within(context.masterPart) };
  const ground = readBackground([{ root: slide, context }, layout, master]);
  const { cover, ...background } = groundOf(ground, size);

  const hidden = new Set<number>();
  const shapes = shapesOf({ root: slide, context }, ground, hidden);
  const backdrop = [
    ...(cover ? [cover] : []),
    ...(showsMaster(slide) && showsMaster(layout.root) ? drawnBehind(master, ground) : []),
    ...(showsMaster(slide) ? drawnBehind(layout, ground) : []),
  ];
  const trans = readTransition(slide);
  const anims = readSteps(slide);
  return {
    shapes,
    ...(backdrop.length > 0 && { backdrop }),
    ...background,
    ...(trans && { trans }),
    ...(hidden.size > 0 && { hidden_ids: [...hidden] }),
    ...(anims.length > 0 && { anims }),
    ...(isOff(slide, 'show') && { hidden: 1 }),
  };
}

const isOff = (part: XmlElement | undefined, name: string) =>
  ['0', 'false'].includes(part?.get(name) ?? '');
const showsMaster = (part: XmlElement | undefined) => !isOff(part, 'showMasterSp');

/** What a layout or master draws on every slide: not the places that slides fill. */
function drawnBehind(part: ReadPart, ground: Fill): SceneShape[] {
  const hidden = new Set<number>();
  return shapesOf(part, ground, hidden, (shape) => !placeholderOf(shape)).filter(
    // What says no place is left over from editing: nobody sees it.
    ({ id, groups = [], x }) => x !== undefined && ![id, ...groups].some((one) => hidden.has(one)),
  );
}

function shapesOf(
  { root, context }: ReadPart,
  ground: Fill,
  hidden: Set<number>,
  isDrawn?: (shape: XmlElement) => boolean,
): SceneShape[] {
  const sheet = partOf(root, 'cSld');
  // Buttons and players of other programs stand beside the tree, each with a picture of itself.
  const controls = elementsOf(partOf(sheet, 'controls'));
  const drawn = [
    ...elementsOf(partOf(sheet, 'spTree')),
    ...controls.flatMap((control) => elementsOf(control)),
  ];
  const around = { context, space: onSlide, groups: [], fills: { slide: ground }, hidden };
  const old = controls.flatMap((control) =>
    elementsOf(control).length > 0 ? [] : (oldControl(control, context) ?? []),
  );
  return [...readShapes(isDrawn ? drawn.filter(isDrawn) : drawn, around), ...old];
}
