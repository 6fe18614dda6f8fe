import type { SheetEdit } from '@dovrane/engines/sheets/editing/typedEdits.ts';
import type { WorkbookCell } from '@dovrane/engines/sheets/records.ts';
import { placeOfRef, refOf } from '@dovrane/engines/sheets/references.ts';
import { shiftFormula } from '@dovrane/engines/sheets/shiftFormula.ts';
import { formulaBarText } from '../cellPlaces.ts';

/** What this program alone understands: a formula moves with its cell, and digits can be a text. */
const OWN_TYPE = 'application/x-dovrane-cell';
const OWN = /^([A-Z]+\d+)\n(text|typed)\n(.*)$/s;

/** What is written in a cell goes along with what it shows, which is all that other programs take. */
export function copyCell(
  data: Pick<DataTransfer, 'setData'>,
  { ref, cell, shown }: { ref: string; cell: WorkbookCell | undefined; shown: string },
): void {
  const isText = cell?.formula === undefined && !['n', 'b'].includes(cell?.type ?? 'n');
  data.setData('text/plain', shown);
  data.setData(OWN_TYPE, [ref, isText ? 'text' : 'typed', formulaBarText(cell)].join('\n'));
}

type Written = Pick<SheetEdit, 'ref' | 'value' | 'isText'>;

/** The cells that a paste fills, from the chosen one on. `read` takes what other programs show as if it was typed. */
export function pastedCells(
  data: Pick<DataTransfer, 'getData'>,
  ref: string,
  read: (text: string, ref: string) => Omit<Written, 'ref'>,
): Written[] {
  const from = placeOfRef(ref);
  if (!from) return [];
  const [, copied = '', kind, value = ''] = OWN.exec(data.getData(OWN_TYPE)) ?? [];
  const source = placeOfRef(copied);
  if (source) {
    const isText = kind === 'text';
    const isFormula = !isText && value.startsWith('=');
    const moved = () => shiftFormula(value, from.row - source.row, from.column - source.column);
    return [{ ref, value: isFormula ? moved() : value, ...(isText && { isText }) }];
  }
  const text = data.getData('text/plain');
  if (text === '') return [];
  return rowsIn(text).flatMap((cells, down) =>
    cells.flatMap((text, across) => {
      const place = refOf({ row: from.row + down, column: from.column + across });
      return placeOfRef(place) ? [{ ref: place, ...read(text, place) }] : [];
    }),
  );
}

/** Cells as programs hand them over: between tabs, and in quotes where they hold tabs or lines themselves. */
function rowsIn(text: string): string[][] {
  const rows: string[][] = [[]];
  const parts = text
    .replaceAll(/\r\n?/g, '\n')
    .replace(/\n$/, '')
    .matchAll(/(?:"((?:[^"]|"")*)"(?=[\t\n]|$)|([^\t\n]*))(\t|\n|$)/g);
  for (const [, quoted, plain = '', end] of parts) {
    rows.at(-1)?.push(quoted?.replaceAll('""', '"') ?? plain);
    if (end === '') break;
    if (end !== '\t') rows.push([]);
  }
  return rows;
}
