import type { XmlElement } from '../../../office/xmlNodes.ts';
import { readOnce, type DeckFile } from '../../read/deckFile.ts';
import { MC } from '../../../office/names.ts';
import { P, partOf } from '../../read/names.ts';

/** The tree of a slide as the file has it, with the names of its nodes. */
export interface SlideTree {
  root: XmlElement;
  /** By their names: shapes and groups "256.4", cells of tables "256.4-r0-c1". */
  elements: ReadonlyMap<string, XmlElement>;
  /** What each group lists, the slide and tables too. */
  kids: ReadonlyMap<string, readonly string[]>;
}

const NO_SHAPES = new Set(['nvGrpSpPr', 'grpSpPr', 'extLst']);

export const shapesIn = (group: XmlElement | undefined): XmlElement[] =>
  (group?.elements() ?? []).filter(({ local }) => !NO_SHAPES.has(local));

export const treeOf = (slide: XmlElement | undefined) => partOf(partOf(slide, 'cSld'), 'spTree');

export const tableIn = (shape: XmlElement): XmlElement | undefined =>
  shape.local === 'graphicFrame'
    ? partOf(partOf(partOf(shape, 'graphic'), 'graphicData'), 'tbl')
    : undefined;

/** Of what a file says twice, for newer and older programs, readers draw the older form, and both are changed. */
export const formsOf = (shape: XmlElement): XmlElement[] =>
  shape.is(MC, 'AlternateContent') ? shape.elements().flatMap((form) => form.elements()) : [shape];

export const rowsOf = (table: XmlElement) => table.elements().filter(({ local }) => local === 'tr');
export const cellsOf = (row: XmlElement) => row.elements().filter(({ local }) => local === 'tc');

export const cellName = (table: string, row: string, column: string) => `${table}-${row}-${column}`;

export function nameNodes(slide: string, root: XmlElement): SlideTree {
  const elements = new Map<string, XmlElement>([[slide, root]]);
  const kids = new Map<string, readonly string[]>();
  let count = 0;
  const list = (holder: string, shapes: readonly XmlElement[]) => {
    const names = shapes.map((shape): [string, XmlElement] => [`${slide}.${(count += 1)}`, shape]);
    kids.set(
      holder,
      names.map(([name]) => name),
    );
    for (const [name, shape] of names) {
      elements.set(name, shape);
      if (shape.is(P, 'grpSp')) list(name, shapesIn(shape));
      const table = tableIn(shape);
      if (!table) continue;
      const cells = rowsOf(table).flatMap((line, row) =>
        cellsOf(line).map((cell, column): [string, XmlElement] => [
          cellName(name, `r${row}`, `c${column}`),
          cell,
        ]),
      );
      for (const [cell, element] of cells) elements.set(cell, element);
      kids.set(
        name,
        cells.map(([cell]) => cell),
      );
    }
  };
  list(slide, shapesIn(treeOf(root)));
  return { root, elements, kids };
}

/** How many slides stay read that nobody changes: a deck may have hundreds. */
const KEPT = 12;

export function slideTrees(deck: DeckFile): (slide: string) => SlideTree | undefined {
  const known = new Map<string, SlideTree>();
  const parts = new Map(deck.slides.map(({ key, part }) => [key, part]));
  return (slide) => {
    const part = parts.get(slide);
    if (part === undefined) return undefined;
    const kept = known.get(slide);
    if (kept) {
      known.delete(slide);
      known.set(slide, kept);
      return kept;
    }
    const root = readOnce(deck.package, part);
    if (!root?.is(P, 'sld')) return undefined;
    const tree = nameNodes(slide, root);
    known.set(slide, tree);
    const [oldest] = known.size > KEPT ? known.keys() : [];
    if (oldest !== undefined) known.delete(oldest);
    return tree;
  };
}
