import type { Area } from '../area/area.ts';
import { wordReport } from './example/wordReport.ts';
import { wordTools } from './wordTools.ts';

export type { WordTools } from './wordTools.ts';

/** Office documents that agents write. */
export const documentsArea: Area = {
  tools: wordTools,
  examples: [wordReport],
};
