import type { files as french } from '../fr/files.ts';
import { translationOf } from '../dictionary.ts';

export const files = translationOf<typeof french>()({
  saveFailed: '“{{name}}” couldn’t be saved.',
  unnamed: 'file',
  downloadedInstead: '“{{name}}” can’t be opened here yet, so it’s being downloaded.',
});
