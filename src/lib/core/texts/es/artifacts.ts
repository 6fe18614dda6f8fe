import type { artifacts as french } from '../fr/artifacts.ts';
import { translationOf } from '../dictionary.ts';

export const artifacts = translationOf<typeof french>()({
  folderGone: 'Esa carpeta ya no existe. Elige otra.',
  imgGenerated: 'Dibujado',
  imgGenerating: 'Dibuja',
  imgGenerationFailed: 'No pudo dibujar',
  imgNotRun: 'No dibujó',
  imgPendingRetry: 'Va a volver a dibujar',
  openImage: 'Abrir la imagen',
  imgEdit: 'Editar la imagen',
});
