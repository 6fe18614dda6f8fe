import type { Written } from '@dovrane/engines/sheets/editing/typedEdits.ts';
import type { WorkbookCell } from '@dovrane/engines/sheets/records.ts';
import { placeOfRef, refOf } from '@dovrane/engines/sheets/references.ts';
import { shiftFormula } from '@dovrane/engines/sheets/shiftFormula.ts';
import * as v from 'valibot';
import { jsonIn } from '#lib/core/jsonIn.ts';
import { formulaBarText } from '../cellPlaces.ts';

/** What this program alone understands: formulas, texts of digits, and number formats. */
const OWN_TYPE = 'application/x-dovrane-cell';
const ownCell = v.object({
  ref: v.string(),
  /** It is gone there: its formula goes on to mean the same cells. */
  isCut: v.boolean(),
  value: v.string(),
  isText: v.boolean(),
  numFmt: v.string(),
});

interface Copied {
  ref: string;
  cell: WorkbookCell | undefined;
  shown: string;
  isCut?: boolean;
}

/** What is written in a cell goes along with what it shows, which is all that other programs take. */
export function copyCell(
  data: Pick<DataTransfer, 'setData'>,
  { ref, cell, shown, isCut = false }: Copied,
): void {
  const isText = cell?.formula === undefined && !['n', 'b'].includes(cell?.type ?? 'n');
  const own = {
    ref,
    isCut,
    isText,
    value: formulaBarText(cell),
    numFmt: cell?.numFmt ?? 'General',
  };
  data.setData('text/plain', shown);
  data.setData(OWN_TYPE, JSON.stringify(own));
}

export type PastedCell = Written & { ref: string };

/** The cells that a paste fills, from the chosen one on. `read` takes what other programs show as if it was typed. */
export function pastedCells(
  data: Pick<DataTransfer, 'getData'>,
  ref: string,
  read: (text: string, ref: string) => Written,
): PastedCell[] {
  const from = placeOfRef(ref);
  if (!from) return [];
  const copied = v.safeParse(ownCell, jsonIn(data.getData(OWN_TYPE)));
  const source = copied.success && placeOfRef(copied.output.ref);
  if (source) {
    const { isText, isCut, numFmt, value } = copied.output;
    if (isText) return [{ ref, value, isText, numFmt }];
    const isMoved = !isCut && value.startsWith('=');
    const moved = () => shiftFormula(value, from.row - source.row, from.column - source.column);
    return [{ ref, value: isMoved ? moved() : value, numFmt }];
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
