import type { XmlElement } from '../../office/xmlNodes.ts';
import { attribute, childOf, isOn, twipsOf, valueOf, W, wholeNumber } from '../file/names.ts';
import {
  bordersOf,
  joinedParagraph,
  readParagraphFormat,
  type Borders,
  type ParagraphFormat,
} from '../formats/paragraphFormat.ts';
import type { Style } from '../formats/styles.ts';
import { joined, readTextFormat, shadeOf, type TextFormat } from '../formats/textFormat.ts';
import type { Theme } from '../../office/theme.ts';

export interface Margins {
  left?: number;
  top?: number;
  right?: number;
  bottom?: number;
}

/** What a style says of one part of its tables: the first row, every other column. */
export interface PartStyle {
  paragraph: ParagraphFormat;
  text: TextFormat;
  shade: string | undefined;
  borders: Borders;
  margins: Margins;
  vertical: string | undefined;
}

/** The parts of tables, the strongest last. */
const PARTS = [
  'wholeTable',
  'band1Vert',
  'band2Vert',
  'band1Horz',
  'band2Horz',
  'firstRow',
  'lastRow',
  'firstCol',
  'lastCol',
  'neCell',
  'nwCell',
  'seCell',
  'swCell',
] as const;
export type Part = (typeof PARTS)[number];
const isPart = (name: string): name is Part => PARTS.some((part) => part === name);

export interface TableStyle {
  parts: ReadonlyMap<Part, PartStyle>;
  /** How many rows and columns a band has. */
  bandRows: number;
  bandColumns: number;
}

export function readTableStyle(theme: Theme, chain: readonly Style[]): TableStyle {
  const parts = new Map<Part, PartStyle>();
  const add = (name: Part, element: XmlElement) => {
    const own = readPart(theme, element);
    const lower = parts.get(name);
    parts.set(name, lower ? joinedParts(lower, own) : own);
  };
  let [bandRows, bandColumns] = [1, 1];
  for (const { element } of chain) {
    add('wholeTable', element);
    const table = childOf(element, 'tblPr');
    bandRows = wholeNumber(valueOf(table, 'tblStyleRowBandSize')) || bandRows;
    bandColumns = wholeNumber(valueOf(table, 'tblStyleColBandSize')) || bandColumns;
    for (const part of element.elements()) {
      const name = part.is(W, 'tblStylePr') ? (attribute(part, 'type') ?? '') : '';
      if (isPart(name)) add(name, part);
    }
  }
  return { parts, bandRows, bandColumns };
}

function readPart(theme: Theme, element: XmlElement): PartStyle {
  const table = childOf(element, 'tblPr');
  const cell = childOf(element, 'tcPr');
  return {
    paragraph: readParagraphFormat(theme, childOf(element, 'pPr')),
    text: readTextFormat(theme, childOf(element, 'rPr')),
    shade: shadeOf(theme, childOf(cell, 'shd')) ?? shadeOf(theme, childOf(table, 'shd')),
    borders: {
      ...bordersOf(childOf(table, 'tblBorders')),
      ...bordersOf(childOf(cell, 'tcBorders')),
    },
    margins: { ...marginsOf(childOf(table, 'tblCellMar')), ...marginsOf(childOf(cell, 'tcMar')) },
    vertical: valueOf(cell, 'vAlign'),
  };
}

export const joinedParts = (one: PartStyle, other: PartStyle): PartStyle => ({
  paragraph: joinedParagraph(one.paragraph, other.paragraph),
  text: joined(one.text, other.text),
  shade: other.shade ?? one.shade,
  borders: { ...one.borders, ...other.borders },
  margins: { ...one.margins, ...other.margins },
  vertical: other.vertical ?? one.vertical,
});

export function marginsOf(element: XmlElement | undefined): Margins {
  const margins: Margins = {};
  for (const side of element?.elements() ?? []) {
    const width = twipsOf(attribute(side, 'w'));
    const name = SIDES[side.local];
    if (name && width !== undefined) margins[name] = width;
  }
  return margins;
}

const SIDES: Readonly<Record<string, keyof Margins>> = {
  left: 'left',
  start: 'left',
  top: 'top',
  right: 'right',
  end: 'right',
  bottom: 'bottom',
};

export interface Extent {
  row: number;
  column: number;
  rows: number;
  columns: number;
}

/** The size of a table, and which parts of its style it shows. */
export interface TableLook {
  rows: number;
  columns: number;
  firstRow: boolean;
  lastRow: boolean;
  firstColumn: boolean;
  lastColumn: boolean;
  bandedRows: boolean;
  bandedColumns: boolean;
}

export function tableLook(
  element: XmlElement | undefined,
  rows: number,
  columns: number,
): TableLook {
  const bits = Number.parseInt(attribute(element, 'val') ?? '0', 16);
  const has = (name: string, bit: number) => {
    const written = attribute(element, name);
    return written === undefined ? (bits & bit) !== 0 : isOn(written);
  };
  return {
    rows,
    columns,
    firstRow: has('firstRow', 0x20),
    lastRow: has('lastRow', 0x40),
    firstColumn: has('firstColumn', 0x80),
    lastColumn: has('lastColumn', 0x100),
    bandedRows: !has('noHBand', 0x200),
    bandedColumns: !has('noVBand', 0x400),
  };
}

/** The parts that a cell belongs to, each with what it covers of the table; the strongest last. */
export function partsAt(
  cell: Extent,
  table: TableLook,
  { bandRows, bandColumns }: TableStyle,
): { part: Part; extent: Extent }[] {
  const { rows, columns } = table;
  const isHead = table.firstRow && cell.row === 0;
  const isFoot = table.lastRow && cell.row + cell.rows === rows && !isHead;
  const isFirst = table.firstColumn && cell.column === 0;
  const isLast = table.lastColumn && cell.column + cell.columns === columns && !isFirst;
  const found: { part: Part; extent: Extent }[] = [
    { part: 'wholeTable', extent: { row: 0, column: 0, rows, columns } },
  ];
  if (table.bandedColumns && !isFirst && !isLast) {
    const first = Number(table.firstColumn);
    const band = Math.floor((cell.column - first) / bandColumns);
    const extent = { row: 0, column: first + band * bandColumns, rows, columns: bandColumns };
    found.push({ part: band % 2 === 0 ? 'band1Vert' : 'band2Vert', extent });
  }
  if (table.bandedRows && !isHead && !isFoot) {
    const first = Number(table.firstRow);
    const band = Math.floor((cell.row - first) / bandRows);
    const extent = { row: first + band * bandRows, column: 0, rows: bandRows, columns };
    found.push({ part: band % 2 === 0 ? 'band1Horz' : 'band2Horz', extent });
  }
  const row = { row: cell.row, column: 0, rows: cell.rows, columns };
  const column = { row: 0, column: cell.column, rows, columns: cell.columns };
  if (isHead) found.push({ part: 'firstRow', extent: row });
  if (isFoot) found.push({ part: 'lastRow', extent: row });
  if (isFirst) found.push({ part: 'firstCol', extent: column });
  if (isLast) found.push({ part: 'lastCol', extent: column });
  if ((isHead || isFoot) && (isFirst || isLast)) {
    const corner = isHead ? (isFirst ? 'nwCell' : 'neCell') : isFirst ? 'swCell' : 'seCell';
    found.push({ part: corner, extent: cell });
  }
  return found;
}
