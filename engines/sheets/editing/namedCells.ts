import { colName } from '../references.ts';
import { cellsIn, rowsIn, sheetSource, type SheetSource } from './sheetSource.ts';

/** Some programs write neither the number of a row nor the reference of a cell: a new one before them would move all. */
export function withReferences(source: SheetSource): SheetSource {
  const { text, prefix, rowsFrom, rowsTo } = source;
  const nameless = new RegExp(`<${prefix}(?:c|row)(?=[\\s/>])(?![^>]*\\sr\\s*=)`);
  if (!nameless.test(text.slice(rowsFrom, rowsTo))) return source;
  const pieces: string[] = [];
  let at = 0;
  const name = (start: number, tag: string, reference: string) => {
    const from = start + prefix.length + tag.length + 1;
    const isNamed = /^[^>]*\sr\s*=/.test(text.slice(from, text.indexOf('>', from)));
    pieces.push(text.slice(at, from), isNamed ? '' : ` r="${reference}"`);
    at = from;
  };
  for (const row of rowsIn(source)) {
    name(row.start, 'row', String(row.row));
    for (const { start, column } of cellsIn(source, row))
      name(start, 'c', colName(column) + row.row);
  }
  return sheetSource(pieces.join('') + text.slice(at)) ?? source;
}
