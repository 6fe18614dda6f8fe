import type { Area } from '#lib/area/area.ts';
import type french from './texts/fr.ts';

export interface Sheets {
  texts: typeof french;
}

/** Workbooks: sheets of cells that calculate. */
export const sheets: Area<Sheets> = {
  texts: {
    fr: () => import('./texts/fr.ts'),
    en: () => import('./texts/en.ts'),
    de: () => import('./texts/de.ts'),
    it: () => import('./texts/it.ts'),
    es: () => import('./texts/es.ts'),
    pt: () => import('./texts/pt.ts'),
  },
  opens: async () => (await import('./opens.ts')).sheetViews,
  fileViews: [{ of: 'spreadsheet', load: () => import('./panel/WorkbookFile.svelte') }],
  makes: async () => (await import('./makings.ts')).sheetMakings,
};
