import type { XmlElement } from '../../../office/xmlNodes.ts';
import { numberOf, partOf } from '../../read/names.ts';

const named = (element: XmlElement | undefined, name: string) =>
  (element?.elements() ?? []).filter(({ local }) => local === name);

export const rowsOf = (table: XmlElement) => named(table, 'tr');
export const cellsOf = (row: XmlElement) => named(row, 'tc');
export const columnsOf = (table: XmlElement) => named(partOf(table, 'tblGrid'), 'gridCol');

/** Width and height by its columns and rows. */
export function tableSize(table: XmlElement): [width: number, height: number] {
  const sum = (all: readonly XmlElement[], size: string) =>
    all.reduce((whole, one) => whole + (numberOf(one.get(size)) ?? 0), 0);
  return [sum(columnsOf(table), 'w'), sum(rowsOf(table), 'h')];
}

/** Some programs draw a table as large as its frame says. */
export function fitFrame(table: XmlElement): void {
  const frame = table.parent?.parent?.parent;
  const size = partOf(partOf(frame, 'xfrm'), 'ext');
  const [width, height] = tableSize(table);
  size?.set('cx', `${width}`);
  size?.set('cy', `${height}`);
}
