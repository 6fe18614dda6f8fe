import type { files as french } from '../fr/files.ts';
import { translationOf } from '../dictionary.ts';

export const files = translationOf<typeof french>()({
  saveFailed: 'Não foi possível guardar «{{name}}».',
  unnamed: 'ficheiro',
  downloadedInstead: '«{{name}}» ainda não abre aqui: o ficheiro é transferido.',
});
