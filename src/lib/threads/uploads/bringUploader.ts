import { fetchFrom } from '#lib/area/fetchFrom.ts';
import { uploadTexts } from '../uploadTexts.ts';

/** Most conversations have no files: what uploads them comes with the first. */
export const bringUploader = () =>
  fetchFrom({ texts: uploadTexts }, () => import('./uploadOneByOne.ts'));
