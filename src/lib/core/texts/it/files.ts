import type { files as french } from '../fr/files.ts';
import { translationOf } from '../dictionary.ts';

export const files = translationOf<typeof french>()({
  saveFailed: 'Impossibile salvare «{{name}}».',
  unnamed: 'file',
  downloadedInstead: '«{{name}}» non si apre ancora qui: il file viene scaricato.',
});
