import type { artifacts as french } from '../fr/artifacts.ts';
import { translationOf } from '../dictionary.ts';

export const artifacts = translationOf<typeof french>()({
  folderGone: 'Questa cartella non esiste più. Scegline un’altra.',
});
