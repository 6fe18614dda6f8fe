import type { Area } from '../area/area.ts';
import { newDocx } from './docx/newDocx.ts';
import { wordReport } from './example/wordReport.ts';
import { wordTools } from './wordTools.ts';

export type { WordTools } from './wordTools.ts';

/** Documents that people and agents write. */
export const documentsArea: Area = {
  tools: wordTools,
  examples: [wordReport],
  begins: {
    docx: (locale) => newDocx({ title: '', locale }),
    md: () => new Uint8Array(),
  },
};
