import type { OfficePackage } from '../../office/officePackage.ts';
import { listedSheets, workbookPart } from '../readWorkbook.ts';
import { rangeOf, type CellRange } from '../references.ts';
import { readText } from '../writtenText.ts';

/** What formulas call by a name: a range or a formula, in the whole workbook or in one sheet. */
export interface DefinedName {
  name: string;
  formula: string;
  /** In the order of the tabs, from 0. */
  sheet: number | undefined;
}

export interface NamedTable {
  name: string;
  sheet: number;
  range: CellRange;
  columns: readonly string[];
  hasHeading: boolean;
  hasTotals: boolean;
}

export function readDefinedNames(file: OfficePackage): DefinedName[] {
  const { root } = workbookPart(file);
  const child = (name: string) => root.elements().find(({ local }) => local === name);
  // Charts that fill a sheet count here, and nowhere else.
  const tabs = (child('sheets')?.elements() ?? []).map((tab) => tab.get('name') ?? '');
  const sheets = listedSheets(file).map(({ name }) => name);
  return (child('definedNames')?.elements() ?? []).map((one) => {
    const tab = one.get('localSheetId');
    return {
      name: one.get('name') ?? '',
      formula: one.text,
      sheet: tab === undefined ? undefined : sheets.indexOf(tabs[Number(tab)] ?? ''),
    };
  });
}

export function readTables(file: OfficePackage): NamedTable[] {
  return listedSheets(file).flatMap(({ part }, sheet) =>
    file.relationships(part).flatMap(({ type, target }): NamedTable[] => {
      const root = type === 'table' ? file.xml(target) : undefined;
      const range = rangeOf(root?.get('ref') ?? '');
      if (!root || !range) return [];
      const columns = root.elements().find(({ local }) => local === 'tableColumns');
      return [
        {
          name: root.get('displayName') ?? root.get('name') ?? '',
          sheet,
          range,
          columns: (columns?.elements() ?? []).map((one) => readText(one.get('name') ?? '')),
          hasHeading: root.get('headerRowCount') !== '0',
          hasTotals: Number(root.get('totalsRowCount') ?? 0) > 0,
        },
      ];
    }),
  );
}
