import type { files as french } from '../fr/files.ts';
import { translationOf } from '../dictionary.ts';

export const files = translationOf<typeof french>()({
  saveFailed: '«{{name}}» konnte nicht gespeichert werden.',
  unnamed: 'Datei',
  downloadedInstead: '«{{name}}» lässt sich hier noch nicht öffnen und wird heruntergeladen.',
});
