import type { XmlElement } from '../../office/xmlNodes.ts';
import { childOf, flagOf, W } from '../file/names.ts';
import { MOST_CELLS, MOST_COLUMNS, type Table } from '../story.ts';
import { inside } from '../text/blocks.ts';
import { deleteBlock, likeAnother, splitBlock } from './editBlocks.ts';
import { columnsIn } from './fileNodes.ts';
import { firstIn } from './flow.ts';
import { placeThere, spotBehind } from './spotBehind.ts';
import { cellsOver, type Column } from './tableCells.ts';
import { basesIn, columnsNow, KIND, MODEL, ROOM, RTL } from './tableNow.ts';
import { EDIT, isShut, targetAt, type BlockPlace, type Writer } from './writer.ts';

// Commands on tables, their rows and their columns. Those that would make one too large to show are refused.

const newName = (letter: string) => letter + crypto.randomUUID().replaceAll('-', '');

interface Size {
  rows: number;
  columns: number;
}

/** Puts a table behind a block, with a paragraph between two of them. */
export function insertTable(writer: Writer, place: BlockPlace, size: Size): boolean {
  const { blocks, block } = place;
  if (size.rows < 1 || size.columns < 1 || !canShow(size.rows, size.columns)) return false;
  const isText = (at: number) => blocks[at]?.kind === 'paragraph';
  if (isText(block)) return putBehind(writer, place, size, isText(block + 1));
  const next = { ...place, block: block + 1 };
  return splitBlock(writer, next, 0) && putBehind(writer, next, size, true);
}

function putBehind(
  writer: Writer,
  place: BlockPlace,
  { rows, columns }: Size,
  isFollowed: boolean,
): boolean {
  const { changes, opened } = writer;
  const first = targetAt(writer, place);
  if (!first) return false;
  const { node, look, reading } = first.paragraph;
  const endsSection = childOf(opened.nodes.properties(node), 'sectPr') !== undefined;
  // A text ends with a paragraph, two tables have one between them, and a section ends with one.
  const { length } = Array.from(reading.text);
  if ((!isFollowed || endsSection) && !splitBlock(writer, place, length)) return false;
  const spot = spotBehind(writer, first.id);
  if (!spot) return false;
  const table = newName('t');
  changes.edit(EDIT, [spot.node], () => {
    placeThere(writer, [table], spot);
    changes.set(table, KIND, 'tbl');
    if (look.format.rtl) changes.set(table, RTL, true);
    const list = (count: number, group: string, letter: string) => {
      const names = Array.from({ length: count }, () => newName(letter));
      for (const [at, name] of names.entries()) changes.place(name, group, names[at - 1]);
      return names;
    };
    const ids = list(columns, columnsIn(table), 'c');
    for (const row of list(rows, `${table}.0`, 'r')) {
      changes.set(row, KIND, 'tr');
      for (const id of ids) {
        // Only the paragraph says that text runs from right to left.
        if (look.format.rtl) writeLike(writer, `${row}-${id}`, first.id);
        // The space that parts paragraphs would make its rows twice as high.
        changes.set(firstIn(`${row}-${id}`), 'after', '0');
      }
    }
  });
  return true;
}

const canShow = (rows: number, columns: number) =>
  columns <= MOST_COLUMNS && rows * columns <= MOST_CELLS;

/** A table that a command may change. */
interface TableTarget {
  id: string;
  element: XmlElement;
  table: Table;
  columns: readonly Column[];
}

function tableAt(writer: Writer, { story, blocks, block }: BlockPlace): TableTarget | undefined {
  const node = blocks[block]?.node;
  const table = story.table(node);
  const id = node && writer.now.idOf(node);
  if (!node || !table || id === undefined || isShut(writer, id)) return undefined;
  return {
    id,
    element: node,
    table,
    columns: columnsNow({ changes: writer.changes, nodes: writer.held.nodes }, id),
  };
}

interface RowTarget {
  id: string;
  /** The list in which it stands. */
  group: string;
  element: XmlElement;
  /** The row of the file whose cells it has. */
  model: XmlElement | undefined;
}

function rowAt({ changes, now, held }: Writer, { table }: TableTarget, row: number) {
  const element = table.grid.rows[row];
  const id = element && now.idOf(element);
  if (!element || id === undefined) return undefined;
  const { parent, [MODEL]: model } = changes.get(id);
  const group = held.nodes.groupOf(id) ?? String(parent);
  const found = held.nodes.elementOf(id) ?? held.nodes.elementOf(String(model));
  return { id, group, element, model: found } satisfies RowTarget;
}

/** The new row has cells like this one. */
export function insertRow(writer: Writer, place: BlockPlace, row: number, below: boolean): boolean {
  const { changes, now, held } = writer;
  const target = tableAt(writer, place);
  const beside = target && rowAt(writer, target, row);
  if (!beside || isShut(writer, beside.id)) return false;
  const { grid } = target.table;
  if (!canShow(grid.rows.length + 1, grid.columns)) return false;
  const name = newName('r');
  const model = beside.model && held.nodes.idOf(beside.model);
  const cells = cellsOver(target.columns, beside.model && basesIn(now, beside.model)).cells;
  changes.edit(EDIT, [beside.group, target.id], () => {
    changes.place(name, beside.group, below ? beside.id : before(writer, beside.group, beside.id));
    changes.set(name, KIND, 'tr');
    if (model !== undefined) changes.set(name, MODEL, model);
    for (const [at, cell] of cellsIn(writer, beside.element).entries()) {
      const { base, column } = cells[at] ?? {};
      const own = base ? held.nodes.idOf(base.cell) : column;
      writeLike(writer, `${name}-${own}`, firstOf(writer, cell));
    }
  });
  return true;
}

/**
 * The new column is as wide as this one, and its cells are like those beside them. What the table lacks of `room`, in
 * twips, its columns share.
 */
export function insertColumn(
  writer: Writer,
  place: BlockPlace,
  column: number,
  { right, room }: { right: boolean; room: number },
): boolean {
  const { changes, now } = writer;
  const target = tableAt(writer, place);
  const table = target && now.properties(target.element);
  const behind = right !== (flagOf(table, 'bidiVisual') ?? false);
  const beside = target?.columns.filter(({ gone }) => !gone)[column];
  if (!target || !beside) return false;
  const { grid } = target.table;
  if (!canShow(grid.rows.length, grid.columns + 1)) return false;
  const group = columnsIn(target.id);
  const name = newName('c');
  const made = { id: name, gone: false, place: -1 };
  const columns = target.columns.toSpliced(
    target.columns.indexOf(beside) + Number(behind),
    0,
    made,
  );
  const model = beside.place >= 0 ? beside.id : changes.get(beside.id)[MODEL];
  changes.edit(EDIT, [group, target.id], () => {
    changes.place(name, group, behind ? beside.id : before(writer, group, beside.id));
    if (typeof model === 'string') changes.set(name, MODEL, model);
    changes.set(target.id, ROOM, Math.round(room));
    for (const at of grid.rows.keys()) {
      const row = rowAt(writer, target, at);
      const { cells } = cellsOver(columns, row?.model && basesIn(now, row.model));
      const own = cells.findIndex((cell) => cell.column === name);
      const like = row && cellsIn(writer, row.element)[own - Number(behind)];
      if (own >= 0 && like) writeLike(writer, `${row.id}-${name}`, firstOf(writer, like));
    }
  });
  return true;
}

/** The last row goes with its table. */
export function deleteRow(writer: Writer, place: BlockPlace, row: number): boolean {
  const target = tableAt(writer, place);
  const found = target && rowAt(writer, target, row);
  if (!found || isShut(writer, found.id)) return false;
  if (target.table.grid.rows.length === 1) return deleteBlock(writer, place);
  writer.changes.edit(EDIT, [found.id, found.group], () => writer.changes.remove(found.id));
  return true;
}

export function deleteColumn(writer: Writer, place: BlockPlace, column: number): boolean {
  const target = tableAt(writer, place);
  const columns = target?.columns.filter(({ gone }) => !gone) ?? [];
  const found = columns[column];
  if (!target || !found) return false;
  if (columns.length === 1) return deleteBlock(writer, place);
  writer.changes.edit(EDIT, [columnsIn(target.id)], () => writer.changes.remove(found.id));
  return true;
}

function before({ changes, held }: Writer, group: string, id: string): string | undefined {
  const listed = changes.kids(group)?.map((kid) => kid.id) ?? held.nodes.listedIn(group) ?? [];
  return listed[listed.indexOf(id) - 1];
}

const cellsIn = ({ now }: Writer, row: XmlElement) =>
  Array.from(inside(now, row), ({ node }) => node).filter((node) => node.is(W, 'tc'));

/** The first paragraph of a cell. */
function firstOf({ now }: Writer, cell: XmlElement): string | undefined {
  const first = Array.from(inside(now, cell), ({ node }) => node).find((node) => node.is(W, 'p'));
  return first && now.idOf(first);
}

/** Whoever writes in a new cell goes on as in this paragraph. */
function writeLike(writer: Writer, cell: string, paragraph: string | undefined): void {
  if (paragraph === undefined) return;
  for (const [property, value] of Object.entries(likeAnother(writer, paragraph))) {
    writer.changes.set(firstIn(cell), property, value);
  }
}
