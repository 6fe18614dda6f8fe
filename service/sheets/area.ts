import { newWorkbook } from '@dovrane/engines/sheets/newWorkbook.ts';
import type { Area } from '../area/area.ts';
import { budget } from './example/budget.ts';
import { sheetTools } from './sheetTools.ts';

export type { SheetTools } from './sheetTools.ts';

const FIRST_SHEET = {
  fr: 'Feuille 1',
  en: 'Sheet 1',
  de: 'Tabelle 1',
  it: 'Foglio 1',
  es: 'Hoja 1',
  pt: 'Folha 1',
} as const;

/** Workbooks that people and agents write. */
export const sheetsArea: Area = {
  tools: sheetTools,
  toolGroup: { name: 'workbooks', does: 'make, read and change them' },
  examples: [budget],
  kinds: [
    {
      kind: 'document',
      endings: ['.xlsx'],
      forAgents: {
        tools: 'workbooks',
        read: 'read_workbook',
        change: 'change_workbook',
        scenario: 'onlyAnswers',
      },
    },
  ],
  begins: { xlsx: (locale) => newWorkbook([{ name: FIRST_SHEET[locale], rows: [] }]) },
};
