import type { artifacts as french } from '../fr/artifacts.ts';
import { translationOf } from '../dictionary.ts';

export const artifacts = translationOf<typeof french>()({
  folderGone: 'Esa carpeta ya no existe. Elige otra.',
  imgGenerated: 'Ha dibujado',
  imgGenerating: 'Dibujando',
  imgGenerationFailed: 'No ha podido dibujar',
  imgNotRun: 'No ha dibujado',
  imgPendingRetry: 'No ha terminado de dibujar',
  openImage: 'Abrir la imagen',
  imgEdit: 'Editar la imagen',
});
