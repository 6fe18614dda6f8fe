import type { OfficePackage } from '../../office/officePackage.ts';
import { decodeXml, encodeXml } from '../../office/xmlBytes.ts';
import { escapeText, unescape } from '../../office/xmlEscapes.ts';
import type { XmlElement } from '../../office/xmlNodes.ts';
import { listedSheets, workbookPart } from '../readWorkbook.ts';
import { rangeOf, type CellPlace, type CellRange } from '../references.ts';
import { readText, writtenText } from '../writtenText.ts';
import type { CellValue } from './edits.ts';

interface Table {
  name: string;
  range: CellRange;
  columns: readonly XmlElement[];
}

/**
 * The tables of a sheet. The heading of a column in its cell and in the table must be the same text, and formulas
 * name the column by it: whoever changes one changes all.
 */
export function tablesOf(file: OfficePackage, sheet: string) {
  const tables = file.relationships(sheet).flatMap(({ type, target }): Table[] => {
    const root = type === 'table' ? file.xml(target) : undefined;
    const range = rangeOf(root?.get('ref') ?? '');
    if (!root || !range || root.get('headerRowCount') === '0') return [];
    const columns = root.elements().find(({ local }) => local === 'tableColumns');
    const name = root.get('displayName') ?? root.get('name') ?? '';
    return [{ name, range, columns: columns?.elements() ?? [] }];
  });
  const renamed: { table: string; from: string; to: string }[] = [];

  return {
    /** What goes into the cell: a heading is always a text, and no two of a table are the same. */
    heading({ row, column }: CellPlace, value: CellValue, opened: () => string): CellValue {
      const table = tables.find(
        ({ range }) => range.top === row && column >= range.left && column <= range.right,
      );
      const element = table?.columns[column - table.range.left];
      if (!table || !element || value.kind === 'result') return value;
      const from = readText(element.get('name') ?? '');
      const others = table.columns.filter((one) => one !== element);
      const taken = new Set(others.map((one) => readText(one.get('name') ?? '').toLowerCase()));
      const written = value.kind === 'opened' ? opened() : textOf(value);
      const wanted = written.trim() || `Column${column - table.range.left + 1}`;
      let to = wanted;
      for (let number = 2; taken.has(to.toLowerCase()); number += 1) to = `${wanted}${number}`;
      element.set('name', writtenText(to).replaceAll('\n', '_x000a_'));
      if (from !== to) renamed.push({ table: table.name, from, to });
      return { kind: 'text', text: to };
    },
    /** In all formulas of the file; after its sheets were written. */
    rename(): void {
      if (renamed.length === 0) return;
      const { part } = workbookPart(file);
      const sheets = listedSheets(file).map((one) => one.part);
      const lists = sheets.flatMap((one) =>
        file.relationships(one).filter(({ type }) => type === 'table'),
      );
      for (const one of [part, ...sheets, ...lists.map(({ target }) => target)]) {
        const encoded = decodeXml(file.bytes(one) ?? new Uint8Array());
        const text = encoded.text.replace(
          FORMULAS,
          (_, open: string, formula: string, end: string) => {
            const now = renamed.reduce(
              (done, { table, from, to }) => renameColumn(done, table, from, to),
              unescape(formula),
            );
            return open + (now === unescape(formula) ? formula : escapeText(now)) + end;
          },
        );
        if (text !== encoded.text) file.put(one, encodeXml({ ...encoded, text }));
      }
    },
  };
}

function textOf(value: CellValue): string {
  if (value.kind === 'bool') return value.value ? 'TRUE' : 'FALSE';
  if (value.kind === 'formula') return `=${value.text}`;
  return 'text' in value ? value.text : '';
}

const FORMULAS =
  /(<(?:[^\s<>/:]+:)?(?:f|definedName|calculatedColumnFormula|totalsRowFormula)(?:\s[^>]*)?>)([^<]*\[[^<]*)(<)/g;

/** Signs that have a meaning in the name of a column. */
const quoted = (name: string) => name.replaceAll(/['[\]#]/g, (sign) => `'${sign}`);

/** `Table[Column]` and `Table[[#This Row],[Column]]`. */
export function renameColumn(formula: string, table: string, from: string, to: string): string {
  const [old, now] = [quoted(from), quoted(to)];
  let [done, at] = ['', 0];
  for (;;) {
    const start = formula.toLowerCase().indexOf(`${table.toLowerCase()}[`, at);
    if (start < 0) return done + formula.slice(at);
    const open = start + table.length;
    const end = closing(formula, open);
    const inner = formula.slice(open + 1, end);
    const isOther = /[\w.]/.test(formula.charAt(start - 1));
    const changed = inner === old ? now : inner.replaceAll(`[${old}]`, () => `[${now}]`);
    done += `${formula.slice(at, open + 1)}${isOther ? inner : changed}`;
    at = end;
  }
}

/** Where the bracket closes that opens at a place. */
function closing(formula: string, from: number): number {
  let depth = 0;
  for (let at = from; at < formula.length; at += 1) {
    const sign = formula.charAt(at);
    if (sign === "'") at += 1;
    else if (sign === '[') depth += 1;
    else if (sign === ']' && (depth -= 1) === 0) return at;
  }
  return formula.length;
}
