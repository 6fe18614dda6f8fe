import type { Changes } from '../../../changes/changes.ts';
import { copyElement, copyTag } from '../../../office/copyElement.ts';
import { XmlElement } from '../../../office/xmlNodes.ts';
import { partOf } from '../../read/names.ts';
import { isMade, slideOf, type HeldDeck, type Now } from '../held/heldDeck.ts';
import { formsOf, shapesIn, tableIn } from '../held/slideTrees.ts';
import { CELL_LOOKS } from '../looks/cellLooks.ts';
import { changeLooks } from '../looks/changeLooks.ts';
import { SHAPE_LOOKS } from '../looks/shapeLooks.ts';
import { holdBody, readHeldBody } from '../held/heldBody.ts';
import { writeBody, type PiecePlace } from './writeBody.ts';
import { readFragment } from './fragments.ts';
import { cellsIn, changeTable, namesAsRead, type TableNames } from './tableNow.ts';

/** The property with the first form of what was made since. */
export const MADE = 'made';

export interface ShapeNow {
  element: XmlElement;
  /** Where the pieces of its texts are held. */
  pieces: Map<XmlElement, PiecePlace & { node: string }>;
  /** The nodes of itself and of all shapes within, by their elements. */
  nodes: Map<XmlElement, { node: string; table?: TableNames }>;
  /** The texts of shapes that have none yet, by their elements. */
  emptyBodies: Map<XmlElement, XmlElement>;
}

/** Each shape is written again only once it has changed. */
export function shapesNow(changes: Changes<Now>, { tree }: HeldDeck) {
  const made = new WeakMap<Now, ShapeNow>();
  const asRead = new WeakMap<XmlElement, ShapeNow>();

  /** What the node began with. */
  function firstOf(node: string): XmlElement | undefined {
    if (!isMade(node)) return tree(slideOf(node))?.elements.get(node);
    const xml = changes.get(node)[MADE];
    return typeof xml === 'string' ? readFragment(xml) : undefined;
  }

  function writeText(node: string, body: XmlElement, { pieces }: ShapeNow): XmlElement {
    const held = changes.made(node)?.text ?? [{ insert: holdBody(body) }];
    const written = writeBody(body, readHeldBody(held));
    for (const [piece, place] of written.places) pieces.set(piece, { ...place, node });
    return written.body;
  }

  function shape(node: string): ShapeNow | undefined {
    const now = changes.made(node);
    const first = firstOf(node);
    const known = now ? made.get(now) : first && asRead.get(first);
    if (known || !first) return known;
    const found = now ? write(node, first, now) : read(node, first);
    if (now) made.set(now, found);
    else asRead.set(first, found);
    return found;
  }

  /** As the file has it: its own elements, with their places. */
  function read(node: string, element: XmlElement): ShapeNow {
    const now = begin(node, element);
    const body = partOf(element, 'txBody');
    if (body) writeText(node, body, now);
    else addEmptyBody(node, now);
    const table = tableIn(element);
    if (table) {
      const names = namesAsRead(table);
      now.nodes.set(element, { node, table: names });
      for (const [name, cell] of cellsIn(table, node, names)) {
        const text = partOf(cell, 'txBody');
        if (text) writeText(name, text, now);
      }
    }
    if (element.local === 'grpSp') {
      for (const kid of tree(slideOf(node))?.kids.get(node) ?? []) take(now, shape(kid));
    }
    return now;
  }

  function write(node: string, first: XmlElement, { text, kids, set }: Now): ShapeNow {
    const element = copyTag(first);
    const isGroup = first.local === 'grpSp';
    const listed = new Set(isGroup ? shapesIn(first) : []);
    const now = begin(node, element);
    for (const child of first.children) {
      if (!(child instanceof XmlElement)) element.adopt(child);
      else if (child.local === 'txBody') element.adopt(writeText(node, child, now));
      else if (!listed.has(child)) element.adopt(copyElement(child));
    }
    if (first.local === 'sp' && !partOf(first, 'txBody')) {
      const empty = readFragment(EMPTY_BODY);
      // Letters that somebody has written where there was no text.
      if (text.length > 0 && empty) {
        element.insert(writeText(node, empty, now), partOf(element, 'extLst'));
      } else addEmptyBody(node, now);
    }
    for (const { id, gone } of isGroup ? kids : []) {
      const inside = gone ? undefined : shape(id);
      if (inside) element.adopt(inside.element);
      take(now, inside);
    }
    const table = tableIn(element);
    if (table) {
      const names = changeTable(table, { text: [], kids, set });
      now.nodes.set(element, { node, table: names });
      for (const [name, cell] of cellsIn(table, node, names)) writeCell(name, cell, now);
    }
    for (const form of formsOf(element)) changeLooks(form, set, SHAPE_LOOKS);
    return now;
  }

  function writeCell(node: string, cell: XmlElement, now: ShapeNow): void {
    const body = partOf(cell, 'txBody');
    if (body) {
      cell.insert(writeText(node, body, now), body);
      cell.remove(body);
    }
    const set = changes.made(node)?.set;
    if (set) changeLooks(cell, set, CELL_LOOKS);
  }

  return { shape, firstOf };
}

const EMPTY_BODY = '<p:txBody><a:bodyPr/><a:lstStyle/><a:p/></p:txBody>';

const begin = (node: string, element: XmlElement): ShapeNow => ({
  element,
  pieces: new Map(),
  // Readers see only one of the forms that a file gives for newer and older programs.
  nodes: new Map([element, ...formsOf(element)].map((one) => [one, { node }])),
  emptyBodies: new Map(),
});

function addEmptyBody(node: string, now: ShapeNow): void {
  const first = now.element.local === 'sp' ? readFragment(EMPTY_BODY) : undefined;
  if (!first) return;
  const body = copyElement(first);
  now.emptyBodies.set(now.element, body);
  for (const paragraph of body.elements()) {
    if (paragraph.local === 'p')
      now.pieces.set(paragraph, { node, from: 0, to: 0, isThing: false });
  }
}

function take(now: ShapeNow, inside: ShapeNow | undefined): void {
  for (const [piece, place] of inside?.pieces ?? []) now.pieces.set(piece, place);
  for (const [element, node] of inside?.nodes ?? []) now.nodes.set(element, node);
  for (const [element, body] of inside?.emptyBodies ?? []) now.emptyBodies.set(element, body);
}
