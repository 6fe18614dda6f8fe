import { effectiveMime } from '#lib/core/files/fileCategory.ts';
import type { PlainTextKey } from '#lib/core/texts/dictionary.ts';
import { SPREADSHEET_MIMES } from './documentKinds.ts';

/** What decides which acts a thing comes with. */
export type ActCategory = 'image' | 'data' | 'document' | 'media' | 'other';

const OFFICE = 'application/vnd.openxmlformats-officedocument';
const WORD = ['application/msword', `${OFFICE}.wordprocessingml.document`];
const EXCEL = ['application/vnd.ms-excel', `${OFFICE}.spreadsheetml.sheet`];

export function actCategory(kind: string, primaryFile: string | null): ActCategory {
  if (kind === 'image' || kind === 'dvg') return 'image';
  if (kind === 'video' || kind === 'audio') return 'media';
  if (kind !== 'document') return 'other';
  const mime = mimeOf(primaryFile);
  return SPREADSHEET_MIMES.has(mime) || mime === 'application/json' ? 'data' : 'document';
}

interface ConvertTarget {
  category: ActCategory;
  label: PlainTextKey;
  /** The types of files that are this already. */
  types: readonly string[];
}

const CONVERT_TARGETS: readonly ConvertTarget[] = [
  { category: 'document', label: 'artifactPanel.formatPdf', types: ['application/pdf'] },
  { category: 'document', label: 'artifactPanel.formatWord', types: WORD },
  { category: 'data', label: 'artifactPanel.formatCsv', types: ['text/csv'] },
  { category: 'data', label: 'artifactPanel.formatExcel', types: EXCEL },
];

/** The names of the formats that a file could be turned into. */
export function convertTargets(category: ActCategory, primaryFile: string | null): PlainTextKey[] {
  const mime = mimeOf(primaryFile);
  return CONVERT_TARGETS.filter(
    (target) => target.category === category && !target.types.includes(mime),
  ).map(({ label }) => label);
}

const mimeOf = (path: string | null) => effectiveMime({ path: path ?? undefined });
