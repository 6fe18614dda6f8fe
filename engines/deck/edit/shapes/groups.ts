import type { XmlElement } from '../../../office/xmlNodes.ts';
import { partOf } from '../../read/names.ts';
import { onSlide, placeOf, readFrame, spaceOf } from '../../read/place.ts';
import type { SceneShape } from '../../scene.ts';
import { slideOf } from '../held/heldDeck.ts';
import { nameShape } from '../new/nameShape.ts';
import { newGroup } from '../new/newShapes.ts';
import { addNode, EDIT, keyAt, nodeAt, wholeOf, type DeckWriter } from '../writer.ts';
import { freeId, holderOf } from './placeShapes.ts';

const distinct = (nodes: readonly (string | undefined)[]) => [
  ...new Set(nodes.flatMap((node) => (node === undefined ? [] : [wholeOf(node)]))),
];

/** The outermost group of a shape, or the shape itself. */
function topOf(writer: DeckWriter, node: string): string {
  let top = node;
  for (let holder = holderOf(writer, top); holder !== slideOf(node);) {
    top = holder;
    holder = holderOf(writer, top);
  }
  return top;
}

/** Groups what is chosen where its topmost shape stands. Answers the id of the group, 0 without one. */
export function groupShapes(writer: DeckWriter, slide: number, shapes: readonly number[]): number {
  const key = keyAt(writer, slide);
  const scene = key === undefined ? undefined : writer.lastRead(key)?.scene;
  const nodes = distinct(shapes.map((shape) => nodeAt(writer, slide, shape)));
  const tops = new Set(nodes.map((node) => topOf(writer, node)));
  if (key === undefined || !scene || tops.size < 2) return 0;
  const { changes, now } = writer;
  const members = now.shapesOf(key).filter((node) => tops.has(node));
  const drawn = scene.shapes.filter((_, at) => {
    const node = writer.lastRead(key)?.shapes[at];
    return node !== undefined && tops.has(topOf(writer, wholeOf(node)));
  });
  const id = freeId(now.root(key));
  const xml = newGroup({ id, name: nameShape(writer, key, 'group'), place: around(drawn) });
  changes.edit(EDIT, [key, ...members], () => {
    const group = addNode(writer, key, xml, members.at(-1));
    let last: string | undefined;
    for (const node of members) {
      changes.place(node, group, last);
      last = node;
    }
  });
  return id;
}

function around(shapes: readonly SceneShape[]) {
  const placed = shapes.flatMap(({ x, y, w, h }) =>
    x === undefined || y === undefined ? [] : [{ x, y, right: x + (w ?? 0), bottom: y + (h ?? 0) }],
  );
  const x = Math.min(...placed.map((one) => one.x));
  const y = Math.min(...placed.map((one) => one.y));
  const w = Math.max(...placed.map(({ right }) => right)) - x;
  return { x, y, w, h: Math.max(...placed.map(({ bottom }) => bottom)) - y };
}

/** Dissolves the outermost groups of these shapes; what stood in them stays where it is seen. */
export function ungroupShapes(
  writer: DeckWriter,
  slide: number,
  shapes: readonly number[],
): boolean {
  const key = keyAt(writer, slide);
  const nodes = distinct(shapes.map((shape) => nodeAt(writer, slide, shape)));
  const groups = [...new Set(nodes.map((node) => topOf(writer, node)))].filter(
    (node) => !nodes.includes(node) && writer.now.firstOf(node)?.local === 'grpSp',
  );
  if (key === undefined || groups.length === 0) return false;
  const { changes, now } = writer;
  for (const group of groups) {
    const space = spaceOf(transformOf(now.shape(group)?.element), onSlide);
    changes.edit(EDIT, [key, group], () => {
      let last = group;
      for (const { id, gone } of changes.kids(group) ?? []) {
        if (gone) continue;
        const inner = readFrame(transformOf(now.shape(id)?.element));
        if (inner) {
          const { x, y, w, h, rot = 0, fliph = 0, flipv = 0 } = placeOf(space(inner));
          changes.set(id, 'frame', [x, y, w, h, rot].join(','));
          changes.set(id, 'flip', [fliph, flipv].join(','));
        }
        changes.place(id, key, last);
        last = id;
      }
      changes.remove(group);
    });
  }
  return true;
}

const transformOf = (shape: XmlElement | undefined) =>
  partOf(partOf(shape, 'grpSpPr') ?? partOf(shape, 'spPr') ?? shape, 'xfrm');
