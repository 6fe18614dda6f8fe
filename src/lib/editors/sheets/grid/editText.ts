import type { WorkbookCell } from '@dovrane/engines/sheets/records.ts';
import { formulaBarText } from '../cellPlaces.ts';
import { cellDisplayText, decimalSign } from '@dovrane/engines/sheets/cellDisplayText.ts';
import { kindOf } from '@dovrane/engines/sheets/numberFormats.ts';

/** What somebody would type to get the cell: all digits of a number, in their language and as it is shown. */
export function editText(
  cell: WorkbookCell | undefined,
  options: { locale: string; date1904: boolean },
): string {
  const number = cell?.type === 'n' && cell.formula === undefined ? Number(cell.value) : Number.NaN;
  if (!cell || !Number.isFinite(number) || cell.value === '') return formulaBarText(cell);
  const digits = (of: number) => {
    const text = String(of);
    return text.includes('e') ? text : text.replace('.', decimalSign(options.locale));
  };
  const shownAs = (numFmt: string) => cellDisplayText({ ...cell, numFmt }, options);
  /** Whole minutes are written without seconds. */
  const seconds = Math.round(number * 86_400) % 60 === 0 ? '' : ':ss';
  switch (kindOf(cell.numFmt, number)) {
    case 'percent':
      return `${digits(Number((number * 100).toPrecision(15)))}%`;
    case 'date':
      return shownAs(Number.isInteger(number) ? 'dd/mm/yyyy' : 'dd/mm/yyyy h:mm');
    case 'time':
    case 'elapsed':
      return shownAs((number >= 1 ? '[h]:mm' : 'h:mm') + seconds);
    default:
      return digits(number);
  }
}
