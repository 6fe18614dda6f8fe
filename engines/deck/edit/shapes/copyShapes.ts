import { writeElement } from '../../../office/writeXml.ts';
import type { XmlElement } from '../../../office/xmlNodes.ts';
import { boxAround } from '../../draw/places.ts';
import { idsOf } from '../../draw/shapeEffects.ts';
import { partOf } from '../../read/names.ts';
import { onSlide, placeOf, readFrame, spaceOf, type Frame } from '../../read/place.ts';
import type { Place, SceneShape } from '../../scene.ts';
import { slideOf } from '../held/heldDeck.ts';
import { formsOf, shapesIn } from '../held/slideTrees.ts';
import { SHAPE_LOOKS } from '../looks/shapeLooks.ts';
import { copyBlocks } from '../learning/copyBlocks.ts';
import { globalReferences } from '../now/globalReferences.ts';
import { addNode, EDIT, keyAt, wholeOf, type DeckWriter } from '../writer.ts';
import { freeId, holderOf } from './placeShapes.ts';

/** So far aside. */
type Way = readonly [across: number, down: number];

/** Copies shapes onto a slide, above all others. Answers their numbers there, a table by its first cell. */
export function copyShapes(
  writer: DeckWriter,
  { slide, shapes }: { slide: number; shapes: readonly number[] },
  to: number,
  by?: Way,
): number[] {
  const [from, key] = [keyAt(writer, slide), keyAt(writer, to)];
  if (from === undefined || key === undefined) return [];
  return putShapes(writer, key, copiesOf(writer, from, shapes, by), { deck: writer, slide: from });
}

/**
 * Shapes as they can stand on any slide of the deck, in the order in which they are drawn. A group of which all is chosen
 * comes whole; what is taken out of one stands where it was seen.
 */
export function copiesOf(
  writer: DeckWriter,
  key: string,
  shapes: readonly number[],
  by: Way = [0, 0],
): XmlElement[] {
  const part = writer.now.slides().find((one) => one.key === key)?.part ?? '';
  return Array.from(chosenWhole(writer, key, shapes), ([node, drawn]) => {
    const element = writer.now.shape(node)?.element;
    const copy = element && globalReferences(element, writer.deck, part);
    const groups = holdersOf(writer, node).map(transformIn(writer));
    for (const form of copy ? formsOf(copy) : []) place(form, drawn, { groups, by });
    return copy;
  }).filter((copy) => copy !== undefined);
}

/** The nodes of what was chosen, each with what is drawn of it. */
function chosenWhole(
  writer: DeckWriter,
  key: string,
  shapes: readonly number[],
): Map<string, SceneShape[]> {
  const { scene, shapes: nodes = [] } = writer.lastRead(key) ?? {};
  const chosen = new Set(shapes.map((shape) => nodes[shape]).map((node) => node && wholeOf(node)));
  const hidden = new Set(scene?.hidden_ids);
  const drawn = (scene?.shapes ?? []).flatMap((shape, at) => {
    const node = nodes[at] && wholeOf(nodes[at]);
    return node ? { shape, node, groups: holdersOf(writer, node) } : [];
  });
  // What is hidden in a group goes along with it.
  const left = drawn.filter(
    ({ shape, node }) => !chosen.has(node) && !idsOf(shape).some((id) => hidden.has(id)),
  );
  const torn = new Set(left.flatMap(({ groups }) => groups));
  const found = new Map<string, SceneShape[]>();
  for (const { node, groups } of drawn) {
    if (!chosen.has(node)) continue;
    const top = groups.findLast((group) => !torn.has(group)) ?? node;
    const within = drawn.filter((one) => one.node === top || one.groups.includes(top));
    if (!found.has(top))
      found.set(
        top,
        within.map(({ shape }) => shape),
      );
  }
  return found;
}

/** The groups around a shape, the innermost first. */
function holdersOf(writer: DeckWriter, node: string): string[] {
  const groups: string[] = [];
  const slide = slideOf(node);
  for (let holder = holderOf(writer, node); holder !== slide; holder = holderOf(writer, holder)) {
    groups.push(holder);
  }
  return groups;
}

const transformOf = (shape: XmlElement | undefined) =>
  partOf(partOf(shape, 'grpSpPr') ?? partOf(shape, 'spPr') ?? shape, 'xfrm');

const transformIn =
  ({ now }: DeckWriter) =>
  (node: string) =>
    transformOf(now.shape(node)?.element);

/** Gives a copy the place on the slide where it was seen, or one aside. */
function place(
  copy: XmlElement,
  drawn: readonly SceneShape[],
  { groups, by: [across, down] }: { groups: readonly (XmlElement | undefined)[]; by: Way },
): void {
  // As it is, it may follow its layout.
  if (groups.length === 0 && across === 0 && down === 0) return;
  const space = groups.reduceRight((outer, group) => spaceOf(group, outer), onSlide);
  const own = readFrame(transformOf(copy));
  const members = own ? undefined : aroundMembers(copy);
  // The members of a group without a frame keep to the scale on which they stand.
  if (members) SHAPE_LOOKS.frame(copy, frameText(members));
  const inner = own ?? members;
  // What has none follows its layout.
  const seen: Partial<SceneShape> = inner ? placeOf(space(inner)) : (drawn[0] ?? {});
  const { x = 0, y = 0, fliph = 0, flipv = 0 } = seen;
  SHAPE_LOOKS.frame(copy, frameText({ ...seen, x: x + across, y: y + down }));
  SHAPE_LOOKS.flip(copy, [fliph, flipv].join(','));
}

/** Moves what stands on a slide. */
export function moveBy(shape: XmlElement, by: Way): void {
  for (const form of formsOf(shape)) place(form, [], { groups: [], by });
}

const frameText = ({ x, y, w, h, rot }: Partial<Place & { rot: number }>) =>
  [x, y, w, h, rot].map((one) => one ?? 0).join(',');

function aroundMembers(group: XmlElement): Frame | undefined {
  const frames = group.local === 'grpSp' ? shapesIn(group) : [];
  const boxes = frames.flatMap((one) => readFrame(transformOf(one)) ?? aroundMembers(one) ?? []);
  if (boxes.length === 0) return undefined;
  return { ...boxAround(boxes), rot: 0, fliph: false, flipv: false };
}

/**
 * Puts copies of shapes above all others of a slide, with the blocks that belong to them at home. Answers their numbers there,
 * a table by its first cell.
 */
export function putShapes(
  writer: DeckWriter,
  key: string,
  shapes: readonly XmlElement[],
  home: {
    deck: Parameters<typeof copyBlocks>[0];
    slide: string;
    bring?: Parameters<typeof copyBlocks>[3];
  },
): number[] {
  const { changes, now } = writer;
  const root = now.root(key);
  const before = new Set(writer.refresh(key)?.shapes);
  if (!root || shapes.length === 0) return [];
  const ids = nameAnew(shapes, freeId(root));
  const names = Array.from(ids, ([id, own]) => [`${home.slide}/${id}`, `${key}/${own}`] as const);
  changes.edit(EDIT, [key], () => {
    let last = changes.kids(key)?.at(-1)?.id;
    for (const shape of shapes) last = addNode(writer, key, writeElement(shape), last);
    copyBlocks(home.deck, writer, new Map(names), home.bring);
  });
  const known = new Set<string>();
  return (writer.refresh(key)?.shapes ?? []).flatMap((node, at) => {
    if (node === undefined || before.has(node) || known.has(wholeOf(node))) return [];
    known.add(wholeOf(node));
    return at;
  });
}

/** Gives shapes other ids, from this one on, and answers them by the old ones. Lines stay tied to those that come with them. */
export function nameAnew(
  shapes: readonly XmlElement[],
  first: number,
): ReadonlyMap<string, string> {
  const all = shapes.flatMap((shape) => [...shape.all()]);
  const ids = new Map<string, string>();
  for (const one of all) {
    if (one.local !== 'cNvPr') continue;
    const id = `${first + ids.size}`;
    ids.set(one.get('id') ?? '', id);
    one.set('id', id);
  }
  for (const one of all) {
    const id = /^(st|end)Cxn$/.test(one.local) ? ids.get(one.get('id') ?? '') : undefined;
    if (id !== undefined) one.set('id', id);
  }
  return ids;
}
