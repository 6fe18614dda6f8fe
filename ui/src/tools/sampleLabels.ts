import { LABELS } from '../code/sampleCode.ts';
import type { FileOpLabels } from './FileOpLine.svelte';

/** The words of the gallery's file cards. */
export const fileLabels: FileOpLabels = {
  diffChange: (path) => `Change to ${path}`,
  diff: { ...LABELS, before: 'removed', after: 'added' },
  editOf: (number, edits) => `Edit ${number} of ${edits}`,
  seeFullDiffOf: (path) => `All changes to ${path}`,
  moreHunks: (edits) => (edits === 1 ? '1 more edit' : `${edits} more edits`),
  seeFullDiff: 'All changes',
  preview: 'Beginning',
  code: LABELS,
  moreLines: (lines) => `${lines} more lines were written`,
};
