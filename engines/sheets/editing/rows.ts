import { escapeAttribute } from '../../office/xmlEscapes.ts';
import { rangeOf, refOf, type CellPlace } from '../references.ts';
import {
  cellsIn,
  rowsIn,
  withoutAttributes,
  type RowStretch,
  type SheetSource,
} from './sheetSource.ts';

/** Makes the new source of a cell from the old one; an empty text takes the cell away. */
type CellChange = (source: string | undefined, ref: string) => string;

/** What becomes of single cells, row by row. Several changes of one cell follow each other. */
export class CellChanges {
  readonly #rows = new Map<number, Map<number, CellChange[]>>();

  add({ row, column }: CellPlace, change: CellChange): void {
    const cells = this.#rows.get(row) ?? new Map<number, CellChange[]>();
    this.#rows.set(row, cells);
    cells.set(column, [...(cells.get(column) ?? []), change]);
  }

  has({ row, column }: CellPlace): boolean {
    return this.#rows.get(row)?.has(column) ?? false;
  }

  /** Ascending. */
  get rows(): number[] {
    return [...this.#rows.keys()].toSorted((one, other) => one - other);
  }

  /** Ascending. */
  columns(row: number): number[] {
    return [...(this.#rows.get(row)?.keys() ?? [])].toSorted((one, other) => one - other);
  }

  apply(place: CellPlace, source: string | undefined): string {
    const changes = this.#rows.get(place.row)?.get(place.column) ?? [];
    let now = source;
    for (const change of changes) now = change(now || undefined, refOf(place));
    return now ?? '';
  }
}

/** The source of the sheet with these cells changed; all other letters of it are as they were. */
export function writeRows(source: SheetSource, changes: CellChanges): string {
  const { text, prefix, data, rowsFrom, rowsTo } = source;
  const waiting = changes.rows;
  const pieces: string[] = [];
  let at = rowsFrom;
  const addRow = (row: number) => {
    const cells = newCells(changes, row, changes.columns(row));
    if (cells) pieces.push(`<${prefix}row r="${row}">${cells}</${prefix}row>`);
  };
  for (const row of rowsIn(source)) {
    if (waiting.length === 0) break;
    pieces.push(text.slice(at, row.start));
    at = row.start;
    while (waiting[0] !== undefined && waiting[0] < row.row) addRow(waiting.shift() ?? 0);
    if (waiting[0] !== row.row) continue;
    waiting.shift();
    pieces.push(writeRow(source, row, changes));
    at = row.end;
  }
  const isOpen = data.end > rowsFrom;
  pieces.push(text.slice(at, rowsTo));
  for (const row of waiting) addRow(row);
  const head = withRange(text.slice(0, data.start), changes);
  const tag = text.slice(data.start, rowsFrom);
  return [
    head,
    isOpen ? tag : `${tag.slice(0, -2).trimEnd()}>`,
    ...pieces,
    isOpen ? text.slice(rowsTo) : `</${prefix}sheetData>${text.slice(data.end)}`,
  ].join('');
}

function newCells(changes: CellChanges, row: number, columns: readonly number[]): string {
  return columns.map((column) => changes.apply({ row, column }, undefined)).join('');
}

function writeRow(source: SheetSource, stretch: RowStretch, changes: CellChanges): string {
  const { text, prefix } = source;
  const { row, start, content, contentEnd, end } = stretch;
  const waiting = changes.columns(row);
  const pieces: string[] = [];
  let at = content;
  for (const cell of cellsIn(source, stretch)) {
    if (waiting.length === 0) break;
    const before = waiting.filter((column) => column < cell.column);
    waiting.splice(0, before.length);
    pieces.push(text.slice(at, cell.start), newCells(changes, row, before));
    at = cell.start;
    if (waiting[0] !== cell.column) continue;
    waiting.shift();
    pieces.push(changes.apply({ row, column: cell.column }, text.slice(cell.start, cell.end)));
    at = cell.end;
  }
  pieces.push(text.slice(at, contentEnd), newCells(changes, row, waiting));
  const tag = withoutAttributes(text.slice(start, content), 'spans');
  const isClosed = tag.endsWith('/>');
  const opened = isClosed ? `${tag.slice(0, -2).trimEnd()}>` : tag;
  return opened + pieces.join('') + (isClosed ? `</${prefix}row>` : text.slice(contentEnd, end));
}

const RANGE = /(<(?:[^\s<>/:]+:)?dimension\s[^>]*?ref=")([^"]*)"/;

/** Where a sheet says how far its cells reach. */
function withRange(head: string, changes: CellChanges): string {
  return head.replace(RANGE, (whole, before: string, ref: string) => {
    const range = rangeOf(ref);
    if (!range) return whole;
    const columns = changes.rows.flatMap((row) => changes.columns(row));
    const top = Math.min(range.top, ...changes.rows.slice(0, 1));
    const bottom = Math.max(range.bottom, ...changes.rows.slice(-1));
    const left = columns.reduce((least, column) => Math.min(least, column), range.left);
    const right = columns.reduce((most, column) => Math.max(most, column), range.right);
    const first = refOf({ row: top, column: left });
    const last = refOf({ row: bottom, column: right });
    return `${before}${escapeAttribute(first === last ? first : `${first}:${last}`)}"`;
  });
}
