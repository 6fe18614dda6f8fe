import type { files as french } from '../fr/files.ts';
import { translationOf } from '../dictionary.ts';

export const files = translationOf<typeof french>()({
  saveFailed: 'No se ha podido guardar «{{name}}».',
  unnamed: 'archivo',
  downloadedInstead: '«{{name}}» todavía no se abre aquí: se descarga.',
});
