import { unescape } from '../../office/xmlEscapes.ts';
import { COLUMNS, placeOfRef } from '../references.ts';

/** A stretch of the source of a sheet. */
export interface Stretch {
  start: number;
  end: number;
}

export interface CellStretch extends Stretch {
  column: number;
}

export interface RowStretch extends Stretch {
  row: number;
  /** Behind its first tag, and before its last one; equal when it has none. */
  content: number;
  contentEnd: number;
}

/** Finds rows and cells in the source of a sheet without reading all of it. */
export interface SheetSource {
  text: string;
  /** That of the sheet's own elements, with its colon. */
  prefix: string;
  /** The element of the rows. */
  data: Stretch;
  /** What stands within it; equal when it has one tag alone. */
  rowsFrom: number;
  rowsTo: number;
}

const DATA = /<((?:[^\s<>/:]+:)?)sheetData(?:\s[^>]*?)?\/?>/;

export function sheetSource(text: string): SheetSource | undefined {
  const found = DATA.exec(text);
  if (!found) return undefined;
  const [tag, prefix = ''] = found;
  const start = found.index;
  const rowsFrom = start + tag.length;
  if (tag.endsWith('/>')) {
    return { text, prefix, data: { start, end: rowsFrom }, rowsFrom, rowsTo: rowsFrom };
  }
  const rowsTo = text.lastIndexOf(`</${prefix}sheetData`);
  const end = text.indexOf('>', rowsTo) + 1;
  return rowsTo < 0 ? undefined : { text, prefix, data: { start, end }, rowsFrom, rowsTo };
}

/** Row by row; one without a number follows the one before it. */
export function* rowsIn({ text, prefix, rowsFrom, rowsTo }: SheetSource): Generator<RowStretch> {
  const [open, close] = [`<${prefix}row`, `</${prefix}row`];
  let row = 0;
  for (let at = rowsFrom; ;) {
    const start = indexOfTag(text, open, at);
    if (start < 0 || start >= rowsTo) return;
    const content = text.indexOf('>', start) + 1;
    const tag = text.slice(start, content);
    const contentEnd = tag.endsWith('/>') ? content : text.indexOf(close, content);
    const end =
      contentEnd === content && tag.endsWith('/>') ? content : text.indexOf('>', contentEnd) + 1;
    if (contentEnd < 0 || content === 0) return;
    row = Number(attributeOf(tag, 'r')) || row + 1;
    yield { row, start, end, content, contentEnd };
    at = end;
  }
}

export function* cellsIn({ text, prefix }: SheetSource, row: RowStretch): Generator<CellStretch> {
  const [open, close] = [`<${prefix}c`, `</${prefix}c>`];
  let column = 0;
  for (let at = row.content; ;) {
    const start = indexOfTag(text, open, at);
    if (start < 0 || start >= row.contentEnd) return;
    const tagEnd = text.indexOf('>', start) + 1;
    const tag = text.slice(start, tagEnd);
    const last = tag.endsWith('/>') ? tagEnd : text.indexOf(close, tagEnd);
    const end = tag.endsWith('/>') ? tagEnd : last + close.length;
    if (last < 0) return;
    column = placeOfRef(attributeOf(tag, 'r') ?? '')?.column ?? column + 1;
    if (column <= COLUMNS) yield { start, end, column };
    at = end;
  }
}

/** Not the beginning of a longer name. */
function indexOfTag(text: string, open: string, from: number): number {
  let at = text.indexOf(open, from);
  while (at >= 0 && !/[\s/>]/.test(text.charAt(at + open.length))) {
    at = text.indexOf(open, at + open.length);
  }
  return at;
}

/** Of a tag as it is written. */
export function attributeOf(tag: string, name: string): string | undefined {
  const [, double, single] =
    new RegExp(`\\s${name}\\s*=\\s*(?:"([^"]*)"|'([^']*)')`).exec(tag) ?? [];
  const value = double ?? single;
  return value === undefined ? undefined : unescape(value);
}

export function withoutAttributes(tag: string, ...names: readonly string[]): string {
  return tag.replaceAll(
    new RegExp(`\\s(?:${names.join('|')})\\s*=\\s*(?:"[^"]*"|'[^']*')`, 'g'),
    '',
  );
}
