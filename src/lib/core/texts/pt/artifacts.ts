import type { artifacts as french } from '../fr/artifacts.ts';
import { translationOf } from '../dictionary.ts';

export const artifacts = translationOf<typeof french>()({
  folderGone: 'Essa pasta já não existe. Escolha outra.',
  imgGenerated: 'Desenhou',
  imgGenerating: 'A desenhar',
  imgGenerationFailed: 'Não conseguiu desenhar',
  imgNotRun: 'Não desenhou',
  imgPendingRetry: 'Não acabou de desenhar',
  openImage: 'Abrir a imagem',
  imgEdit: 'Editar a imagem',
});
