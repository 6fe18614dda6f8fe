/*
 * Supplies English labels whose functions insert the file name and the size limit; the browser
 * tests expect these exact sentences.
 */
import type { FileDropLabels } from './fileDropLabels.ts';

/** For the gallery and the tests. */
export const sampleLabels: FileDropLabels = {
  choose: 'Choose files',
  drop: 'or drop them here',
  refusedType: (file) => `${file} is of a kind that cannot be read here.`,
  refusedSize: (file, max) => `${file} is larger than ${max}.`,
  remove: (file) => `Remove ${file}`,
  units: ['bytes', 'KB', 'MB', 'GB'],
};
