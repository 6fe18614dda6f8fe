import type { Changes } from '../../changes/changes.ts';
import { copyElement, copyTag } from '../../office/copyElement.ts';
import { writeElement } from '../../office/writeXml.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import type { DeckFile } from '../read/deckFile.ts';
import { partOf } from '../read/names.ts';
import { holdBody } from './held/heldBody.ts';
import { isMade, slideOf, type HeldDeck, type Now } from './held/heldDeck.ts';
import { shapesIn, tableIn } from './held/slideTrees.ts';
import type { DeckNow, SlideNow } from './now/deckNow.ts';
import { readFragment } from './now/fragments.ts';
import { MADE } from './now/shapesNow.ts';
import { cellsIn, namesAsRead } from './now/tableNow.ts';

/** Under which name changes of people are written: their histories take back these. */
export const EDIT = 'edit';

/** What every command asks. Commands take slides and shapes by their numbers, as scenes have them. */
export interface DeckWriter {
  /** The bytes that the deck began with. */
  source: Uint8Array;
  deck: DeckFile;
  size: [number, number];
  held: HeldDeck;
  changes: Changes<Now>;
  now: DeckNow;
  /** The slide as it was read last: its numbers hold until somebody reads it again. */
  lastRead: (key: string) => SlideNow | undefined;
  /** Reads it again. */
  refresh: (key: string) => SlideNow | undefined;
  /** How the letters looked that were taken away last: what is written in their place looks so too. */
  gone?: { node: string; at: number; formats: Readonly<Record<string, unknown>> } | undefined;
  /** What new shapes are called here: "textBox" and the like, or a preset form; and the answers "true" and "false". */
  nameOf?: ((kind: string) => string | undefined) | undefined;
}

export const keyAt = ({ now }: DeckWriter, slide: number): string | undefined =>
  now.slides()[slide]?.key;

/** The node behind a shape of a scene. */
export function nodeAt(writer: DeckWriter, slide: number, shape: number): string | undefined {
  const key = keyAt(writer, slide);
  return key === undefined ? undefined : writer.lastRead(key)?.shapes[shape];
}

/** The table that a cell belongs to; nothing for other shapes. */
export const tableOf = (node: string): string | undefined =>
  /^(.*)-r[~\w]+-c[~\w]+$/.exec(node)?.[1];

/** What is moved, copied and removed: of a cell, its whole table. */
export const wholeOf = (node: string): string => tableOf(node) ?? node;

/** A name that nobody else comes upon. */
export function newName(holder = ''): string {
  const letters = Array.from(crypto.getRandomValues(new Uint8Array(8)), (byte) =>
    (byte % 36).toString(36),
  );
  return `${holder && `${holder}.`}~${letters.join('')}`;
}

/** Sets a property of a node, as one change. */
export function setProperty(
  { changes }: DeckWriter,
  node: string | undefined,
  name: string,
  value: string | number | boolean | undefined,
): boolean {
  if (node === undefined || changes.get(node)[name] === value) return false;
  changes.edit(EDIT, touching(node), () => {
    list(changes, node);
    changes.set(node, name, value);
  });
  return true;
}

/** The nodes whose stretches must be there before one is changed. */
export const touching = (node: string): string[] => {
  const table = tableOf(node);
  return table === undefined ? [node] : [node, table];
};

/** Cells of rows and columns that came since are listed with their table once somebody writes there. */
export function list(changes: Changes<Now>, node: string): void {
  const table = tableOf(node);
  if (table === undefined || !isMade(node)) return;
  const kids = changes.kids(table) ?? [];
  if (!kids.some(({ id }) => id === node)) changes.place(node, table, kids.at(-1)?.id);
}

/**
 * Puts a shape that was written here among those of a slide or group, with the texts in it and, of a group, all its members.
 * Answers its node.
 */
export function addNode(
  writer: DeckWriter,
  holder: string,
  xml: string,
  behind: string | undefined,
): string {
  const { changes } = writer;
  const node = newName(slideOf(holder));
  const first = readFragment(xml);
  const members = first?.local === 'grpSp' ? shapesIn(first) : [];
  const body = partOf(first, 'txBody');
  changes.set(node, MADE, first && members.length > 0 ? withoutMembers(first, members) : xml);
  if (body) changes.text(node).insert(0, holdBody(body));
  changes.place(node, holder, behind);
  const table = first && tableIn(first);
  if (table) holdCells(changes, node, table);
  let last: string | undefined;
  for (const member of members) last = addNode(writer, node, writeElement(member), last);
  return node;
}

function holdCells(changes: Changes<Now>, node: string, table: XmlElement): void {
  const cells = [...cellsIn(table, node, namesAsRead(table))].flatMap(([cell, element]) => {
    const body = partOf(element, 'txBody');
    // One empty paragraph is what a text begins with.
    return body && countIn(body) > 1 ? { cell, body } : [];
  });
  for (const { cell, body } of cells) changes.text(cell).insert(0, holdBody(body));
  changes.placeNew(
    cells.map(({ cell }) => cell),
    node,
  );
}

const countIn = (body: XmlElement) =>
  [...body.all()].filter(({ local }) => ['p', 'r', 'br', 'fld'].includes(local)).length;

function withoutMembers(group: XmlElement, members: readonly XmlElement[]): string {
  const alone = copyTag(group);
  for (const child of group.elements()) {
    if (!members.includes(child)) alone.insert(copyElement(child));
  }
  return writeElement(alone);
}
