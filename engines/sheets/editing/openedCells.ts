import { OfficePackage } from '../../office/officePackage.ts';
import { decodeXml } from '../../office/xmlBytes.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import { listedSheets, readWorkbookAndProperties, workbookPart } from '../readWorkbook.ts';
import type { Workbook } from '../records.ts';
import { placeOfRef } from '../references.ts';
import { formulaIn, withOwnFormula } from './cellSource.ts';
import { attributeOf, cellsIn, rowsIn, sheetSource, withoutAttributes } from './sheetSource.ts';

/** The cells of the file that somebody opened, for those who take back what they changed since. */
export function openedCells(bytes: Uint8Array) {
  let read: { file: OfficePackage; book: Workbook; texts: readonly XmlElement[] } | undefined;
  const open = () => {
    if (read) return read;
    const file = new OfficePackage(bytes);
    const part = file.related('sharedStrings', workbookPart(file).part);
    const root = part === undefined ? undefined : file.xml(part);
    const texts = (root?.elements() ?? []).filter(({ local }) => local === 'si');
    return (read = { file, book: readWorkbookAndProperties(bytes), texts });
  };

  /** The rows of each sheet: whoever takes a step back may want thousands of its cells. */
  const sheets = new Map<string, ReturnType<typeof rowsOf>>();
  const rowsOf = (name: string) => {
    const { file } = open();
    const part = listedSheets(file).find((sheet) => sheet.name === name)?.part;
    const source = part && sheetSource(decodeXml(file.bytes(part) ?? new Uint8Array()).text);
    if (!source) return undefined;
    return { source, rows: new Map(Array.from(rowsIn(source), (row) => [row.row, row])) };
  };

  const sourceOf = (name: string, ref: string) => {
    if (!sheets.has(name)) sheets.set(name, rowsOf(name));
    const { source, rows } = sheets.get(name) ?? {};
    const place = placeOfRef(ref);
    const row = place && rows?.get(place.row);
    if (!source || !row) return undefined;
    for (const { start, end, column } of cellsIn(source, row)) {
      if (column === place.column) return source.text.slice(start, end);
    }
    return undefined;
  };

  return {
    /** What a cell said. */
    text(name: string, ref: string): string {
      const cells = open().book.sheets.find((sheet) => sheet.name === name)?.cells;
      return cells?.get(ref)?.value ?? '';
    },
    /** With what only the file knows, such as letters of several colours; `now` is the cell as it stands. */
    cell(name: string, ref: string, prefix: string, now: string | undefined): string {
      const source = sourceOf(name, ref);
      if (source === undefined) {
        const style = attributeOf(now?.slice(0, now.indexOf('>') + 1) ?? '', 's');
        return style === undefined ? '' : `<${prefix}c r="${ref}" s="${style}"/>`;
      }
      const { book, texts } = open();
      const tag = source.slice(0, source.indexOf('>') + 1);
      // The texts that sheets share may be others by now, so the cell takes its own along.
      if (attributeOf(tag, 't') === 's') {
        const index = Number(/<(?:[^\s<>/:]+:)?v>(\d+)</.exec(source)?.[1]);
        const { text = '', content = 0, contentEnd = 0 } = texts[index]?.origin ?? {};
        const own = withoutAttributes(tag.replace(/\s*\/?>$/, ''), 't');
        return `${own} t="inlineStr"><${prefix}is>${text.slice(content, contentEnd)}</${prefix}is></${prefix}c>`;
      }
      if (formulaIn(source, prefix)?.type !== 'shared') return source;
      const formula = book.sheets.find((sheet) => sheet.name === name)?.cells.get(ref)?.formula;
      return withOwnFormula(source, formula ?? '', 0, 0, prefix);
    },
  };
}
