import type { artifacts as french } from '../fr/artifacts.ts';
import { translationOf } from '../dictionary.ts';

export const artifacts = translationOf<typeof french>()({
  folderGone: 'Essa pasta já não existe. Escolha outra.',
});
