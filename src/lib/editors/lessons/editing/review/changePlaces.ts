import type { Passage } from '@dovrane/engines/lessons/together/proposals.ts';
import type { RevisionPart } from '@dovrane/engines/lessons/together/revisions.ts';
import type { Node } from '@tiptap/pm/model';
import { idOf } from '../document/nodeIds.ts';
import type { RevisionMark } from './revisionMarks.ts';

type EditorRange = Pick<RevisionMark, 'from' | 'to'>;

/** Where a recorded change stands in the editor. */
export function rangeOfPart(
  doc: Node,
  { section, block, range }: RevisionPart,
): EditorRange | undefined {
  if (block !== undefined && range) return rangeOfPassage(doc, { block, ...range });
  const place = block === undefined ? placeOfSection(doc, section) : placesIn(doc).get(block);
  const node = place === undefined ? null : doc.nodeAt(place);
  return place === undefined || !node ? undefined : { from: place, to: place + node.nodeSize };
}

export function rangeOfPassage(doc: Node, { block, from, to }: Passage): EditorRange | undefined {
  const place = placesIn(doc).get(block);
  const node = place === undefined ? null : doc.nodeAt(place);
  if (place === undefined || !node) return undefined;
  const inNode = (at: number) => place + 1 + Math.min(at, node.content.size);
  return { from: inNode(from), to: inNode(to) };
}

function placeOfSection(doc: Node, at: number): number | undefined {
  if (at >= doc.childCount) return undefined;
  return doc.children.slice(0, at).reduce((place, { nodeSize }) => place + nodeSize, 0);
}

const known = new WeakMap<Node, ReadonlyMap<string, number>>();

/** Where the blocks begin: hundreds of changes may ask. */
function placesIn(doc: Node): ReadonlyMap<string, number> {
  const before = known.get(doc);
  if (before) return before;
  const places = new Map<string, number>();
  doc.forEach((section, begin) =>
    section.forEach((block, inner) => void places.set(idOf(block), begin + 1 + inner)),
  );
  known.set(doc, places);
  return places;
}
