import type { Changes } from '../../changes/changes.ts';
import { copyElement, copyTag } from '../../office/copyElement.ts';
import { XmlElement } from '../../office/xmlNodes.ts';
import { attribute, childOf, valueOf, W, wholeNumber } from '../file/names.ts';
import { columnsOf } from '../tableRecords.ts';
import { gridOf } from '../tables/grid.ts';
import { inside } from '../text/blocks.ts';
import type { Nodes } from '../text/nodes.ts';
import { columnsIn, type FileNodes } from './fileNodes.ts';
import type { PartNow } from './heldDocument.ts';
import { putProperty } from './putProperty.ts';
import { cellsOver, type Base, type Column, type Over } from './tableCells.ts';

/** The property that says what a new node is, unless it is a paragraph: "tbl" or "tr". */
export const KIND = 'kind';
/** The row of the file whose cells a new one has, or the column as wide as a new one. */
export const MODEL = 'model';
/** How wide new columns may make a table, in twips. */
export const ROOM = 'room';
/** Says that the columns of a new table are counted from the right. */
export const RTL = 'rtl';

export interface TableSources {
  changes: Changes<readonly PartNow[]>;
  nodes: FileNodes;
  /** Tells of the file. */
  read: Nodes;
}

/**
 * A table whose rows or columns are no longer those of the file. Its cells hold properties only: what stands in them is
 * found by their names. All follows from the lists of its rows and columns, so that a row and a column that two people
 * insert at once meet in a cell.
 */
export interface TableNow {
  children: readonly XmlElement[];
  /** The names of its rows and cells. */
  names: ReadonlyMap<XmlElement, string>;
  /** Cells that are not in the file. */
  made: readonly string[];
}

interface Row {
  id: string;
  gone: boolean;
  /** Itself, for one of the file. */
  model: XmlElement | undefined;
  isMade: boolean;
}

export function columnsNow(
  { changes, nodes }: Pick<TableSources, 'changes' | 'nodes'>,
  table: string,
): readonly Column[] {
  const group = columnsIn(table);
  const listed = nodes.listedIn(group) ?? [];
  const kids = changes.kids(group) ?? listed.map((id) => ({ id, gone: false }));
  return kids.map(({ id, gone }) => ({ id, gone, place: listed.indexOf(id) }));
}

export function tableNow(sources: TableSources, id: string): TableNow | undefined {
  const { changes, nodes, read } = sources;
  const table = nodes.elementOf(id);
  const columns = columnsNow(sources, id);
  const rows = rowsIn(sources, id);
  const isAsRead =
    rows.every(({ gone, isMade }) => !gone && !isMade) &&
    columns.every(({ gone, place }) => !gone && place >= 0);
  if (table && isAsRead) return undefined;

  const names = new Map<XmlElement, string>();
  const made: string[] = [];
  const merged = table ? mergedCells(read, table) : undefined;
  const widths = widthsOf(sources, id, columns);
  /** Cells over several rows that have begun. */
  const begun = new Set<XmlElement>();

  function cellNow(row: Row, { base, column, near, from, span }: Over, top?: XmlElement) {
    const isFirst = top !== undefined && !begun.has(top);
    if (top) begun.add(top);
    const source = isFirst ? top : base?.cell;
    const own = source && (isFirst || !row.isMade) ? nodes.idOf(source) : undefined;
    const name = own ?? `${row.id}-${base ? nodes.idOf(base.cell) : column}`;
    if (own === undefined) made.push(name);
    const cell = source && own !== undefined ? copyTag(source) : new XmlElement(W, 'tc');
    const old = childOf(source ?? near?.cell, 'tcPr');
    const properties = old ? copyElement(old) : new XmlElement(W, 'tcPr');
    const width = widths.slice(from, from + span).reduce((sum, one) => sum + one, 0);
    putProperty(properties, 'tcW', { w: `${width}`, type: 'dxa' });
    putProperty(properties, 'gridSpan', span > 1 ? { val: `${span}` } : undefined);
    putProperty(properties, 'hMerge', undefined);
    putProperty(properties, 'vMerge', top && { val: isFirst ? 'restart' : undefined });
    cell.insert(properties);
    names.set(cell, name);
    return cell;
  }

  function rowNow(row: Row): XmlElement | undefined {
    const { model, isMade } = row;
    const { before, cells, after } = cellsOver(columns, model && basesIn(read, model));
    if (cells.length === 0) return undefined;
    const element = model && !isMade ? copyTag(model) : new XmlElement(W, 'tr');
    names.set(element, row.id);
    const old = childOf(model, 'trPr');
    const properties = old ? copyElement(old) : new XmlElement(W, 'trPr');
    for (const name of isMade ? ['tblHeader', 'ins', 'del', 'trPrChange'] : []) {
      putProperty(properties, name, undefined);
    }
    putProperty(properties, 'gridBefore', before > 0 ? { val: `${before}` } : undefined);
    const isSaid = childOf(properties, 'gridAfter') !== undefined;
    putProperty(properties, 'gridAfter', after > 0 && isSaid ? { val: `${after}` } : undefined);
    const exceptions = childOf(model, 'tblPrEx');
    if (exceptions) element.insert(copyElement(exceptions));
    if (properties.elements().length > 0) element.insert(properties);
    const ready = cells.map((over) => ({
      base: over.base?.cell,
      cell: cellNow(row, over, over.base && merged?.(row, rows, over.base)),
    }));
    if (!model || isMade) for (const { cell } of ready) element.insert(cell);
    else fillRow(element, model, ready);
    return element;
  }

  const put = (holder: string): XmlElement[] =>
    itemsIn(sources, holder).flatMap(({ row, element }) => {
      if (row) return row.gone ? [] : (rowNow(row) ?? []);
      if (!element) return [];
      if (element.is(W, 'tblGrid')) return gridWith(widths);
      if (element.is(W, 'tblPr')) return asWide(element, widths);
      const isWrapper = element.is(W, 'sdt') || element.is(W, 'customXml');
      if (!isWrapper) return element;
      const content = put(nodes.idOf(element) ?? '');
      return content.length > 0 ? wrapped(element, content) : [];
    });
  const children = put(id);
  if (!table) children.unshift(newTable(changes.get(id)), gridWith(widths));
  else if (!childOf(table, 'tblGrid')) children.splice(1, 0, gridWith(widths));
  return { children, names, made };
}

interface Item {
  row?: Row;
  element?: XmlElement;
}

/** What stands in a table, or in a content control around rows. */
function itemsIn({ changes, nodes }: TableSources, holder: string): Item[] {
  const groups = nodes.elementOf(holder) ? nodes.groupsOf(holder) : [`${holder}.0`];
  return groups.flatMap((group) => {
    const kids = changes.kids(group);
    const all = kids ?? (nodes.listedIn(group) ?? []).map((id) => ({ id, gone: false }));
    return all.map(({ id, gone }): Item => {
      const element = nodes.elementOf(id);
      if (element && !element.is(W, 'tr')) return gone ? {} : { element };
      const model = element ?? nodes.elementOf(String(changes.get(id)[MODEL]));
      return { row: { id, gone, model, isMade: !element } };
    });
  });
}

/** All rows that ever were, in their order. */
const rowsIn = (sources: TableSources, holder: string): Row[] =>
  itemsIn(sources, holder).flatMap(({ row, element }) => {
    if (row) return row;
    const isWrapper = element?.is(W, 'sdt') || element?.is(W, 'customXml');
    return element && isWrapper ? rowsIn(sources, sources.nodes.idOf(element) ?? '') : [];
  });

export function basesIn(read: Nodes, row: XmlElement): Base[] {
  let from = wholeNumber(valueOf(read.properties(row), 'gridBefore')) ?? 0;
  return Array.from(inside(read, row), ({ node }) => node)
    .filter((node) => node.is(W, 'tc'))
    .map((cell) => {
      const span = Math.max(1, wholeNumber(valueOf(read.properties(cell), 'gridSpan')) ?? 1);
      const base = { cell, from, span };
      from += span;
      return base;
    });
}

/** Finds the cell over several rows to which a place belongs: its first one in the file. */
function mergedCells(read: Nodes, table: XmlElement) {
  const grid = gridOf(read, table);
  const tops = new Map<string, XmlElement>();
  for (const { node, row, column, rows } of grid.cells.filter((cell) => cell.rows > 1)) {
    for (let down = 0; down < rows; down += 1) tops.set(`${row + down} ${column}`, node);
  }
  const places = new Map(grid.rows.map((row, place) => [row, place]));
  return (row: Row, rows: readonly Row[], { from }: Base): XmlElement | undefined => {
    const topIn = (one: Row | undefined) => tops.get(`${places.get(one?.model ?? table)} ${from}`);
    if (!row.isMade) return topIn(row);
    // Between two rows that it covers, a new one belongs to it as well.
    const at = rows.findIndex(({ id }) => id === row.id);
    const above = topIn(rows.slice(0, at).findLast((one) => !one.isMade));
    const below = topIn(rows.slice(at).find((one) => !one.isMade));
    return above === below ? above : undefined;
  };
}

/** Puts cells where those of the file stand, also within content controls, and new ones behind the one before them. */
function fillRow(
  row: XmlElement,
  source: XmlElement,
  cells: readonly { base: XmlElement | undefined; cell: XmlElement }[],
): void {
  const waiting = [...cells];
  const putNew = (into: XmlElement) => {
    while (waiting[0] && !waiting[0].base) into.insert(waiting.shift()?.cell ?? row);
  };
  const fill = (into: XmlElement, from: XmlElement) => {
    for (const child of from.elements()) {
      if (child.is(W, 'tc')) {
        if (waiting[0]?.base !== child) continue;
        into.insert(waiting.shift()?.cell ?? row);
        putNew(into);
      } else if (child.is(W, 'sdt') || child.is(W, 'customXml')) {
        const content = childOf(child, 'sdtContent') ?? child;
        const inner = copyTag(content);
        fill(inner, content);
        if (inner.elements().some((one) => !one.local.endsWith('Pr'))) {
          into.insert(wrapped(child, inner.elements()));
        }
      } else if (!['trPr', 'tblPrEx'].includes(child.local)) {
        into.insert(copyElement(child));
      }
    }
  };
  putNew(row);
  fill(row, source);
}

/** A content control with other rows or cells in it. */
function wrapped(control: XmlElement, content: readonly XmlElement[]): XmlElement {
  const copy = copyTag(control);
  const within = childOf(control, 'sdtContent');
  for (const child of control.elements()) {
    if (child.local.endsWith('Pr')) copy.insert(copyElement(child));
  }
  const holder = within ? copyTag(within) : copy;
  if (within) copy.insert(holder);
  for (const child of content) if (!child.local.endsWith('Pr')) holder.insert(child);
  return copy;
}

/** Of new tables, in twips: pages show them as wide as the text around them. */
const USUAL_WIDTH = 9000;

/** The widths of the columns that are there. New ones take from the others what the room for the table lacks. */
function widthsOf(sources: TableSources, id: string, columns: readonly Column[]): number[] {
  const { changes, nodes, read } = sources;
  const table = nodes.elementOf(id);
  const old = table
    ? columnsOf(read.children(table), gridOf(read, table), (cell) => read.properties(cell))
    : [];
  const sum = (widths: readonly number[]) => widths.reduce((all, one) => all + one, 0);
  const whole = table ? Math.max(sum(old), Number(changes.get(id)[ROOM]) || 0) : USUAL_WIDTH;
  const placeOf = (model: unknown) => columns.find((column) => column.id === model)?.place ?? -1;
  const widths = columns
    .filter(({ gone }) => !gone)
    .map((column) => old[column.place] ?? old[placeOf(changes.get(column.id)[MODEL])])
    .map((width) => width ?? USUAL_WIDTH / columns.length);
  const factor = Math.min(1, whole / Math.max(1, sum(widths)));
  return widths.map((width) => Math.max(1, Math.round(width * factor)));
}

function asWide(properties: XmlElement, widths: readonly number[]): XmlElement {
  const width = childOf(properties, 'tblW');
  if (attribute(width, 'type') !== 'dxa' || !Number(attribute(width, 'w'))) return properties;
  const copy = copyElement(properties);
  putProperty(copy, 'tblW', { w: `${widths.reduce((sum, one) => sum + one, 0)}` });
  return copy;
}

function gridWith(widths: readonly number[]): XmlElement {
  const grid = new XmlElement(W, 'tblGrid');
  for (const width of widths) {
    const column = new XmlElement(W, 'gridCol');
    column.set('w', `${width}`, W);
    grid.insert(column);
  }
  return grid;
}

/** Thin lines around all cells, and as wide as the text around it. */
function newTable(set: Readonly<Record<string, unknown>>): XmlElement {
  const properties = new XmlElement(W, 'tblPr');
  if (set[RTL] === true) putProperty(properties, 'bidiVisual', {});
  putProperty(properties, 'tblW', { w: '5000', type: 'pct' });
  const borders = new XmlElement(W, 'tblBorders');
  for (const side of ['top', 'left', 'bottom', 'right', 'insideH', 'insideV']) {
    putProperty(borders, side, { val: 'single', sz: '4', space: '0', color: 'auto' });
  }
  properties.insert(borders);
  return properties;
}

export const isTable = (properties: Readonly<Record<string, unknown>> | undefined) =>
  properties?.[KIND] === 'tbl';
