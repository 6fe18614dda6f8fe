import type { XmlElement } from '../../../office/xmlNodes.ts';
import { isOn, partOf } from '../names.ts';
import type { Area } from './tableGrid.ts';

/** A part of a table's style, and the cells that it is for. */
export interface StylePart {
  look: XmlElement;
  area: Area;
}

/** Which parts of a style a cell has, the nearest first: the table's options say whether it has a header or bands. */
export function stylePartsOf(
  style: XmlElement | undefined,
  options: XmlElement | undefined,
  whole: Area,
): (cell: Area) => StylePart[] {
  const has = (option: string) => isOn(options?.get(option));
  const band = (at: number, behind: string) => ((at + Number(has(behind))) % 2) + 1;

  return (cell) => {
    const { row, column, lastRow, lastColumn } = cell;
    const [top, bottom] = [
      has('firstRow') && row === 0,
      has('lastRow') && lastRow === whole.lastRow,
    ];
    const left = has('firstCol') && column === 0;
    const right = has('lastCol') && lastColumn === whole.lastColumn;
    const line = { ...whole, row, lastRow };
    const pile = { ...whole, column, lastColumn };
    const parts: [applies: boolean, name: string, area: Area][] = [
      [top && left, 'nwCell', cell],
      [top && right, 'neCell', cell],
      [bottom && left, 'swCell', cell],
      [bottom && right, 'seCell', cell],
      [top, 'firstRow', line],
      [bottom, 'lastRow', line],
      [left, 'firstCol', pile],
      [right, 'lastCol', pile],
      [has('bandRow') && !top, `band${band(row, 'firstRow')}H`, line],
      [has('bandCol') && !left, `band${band(column, 'firstCol')}V`, pile],
      [true, 'wholeTbl', whole],
    ];
    return parts.flatMap(([applies, name, area]) => {
      const look = applies ? partOf(style, name) : undefined;
      return look ? [{ look, area }] : [];
    });
  };
}
