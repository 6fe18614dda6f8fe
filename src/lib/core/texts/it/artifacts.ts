import type { artifacts as french } from '../fr/artifacts.ts';
import { translationOf } from '../dictionary.ts';

export const artifacts = translationOf<typeof french>()({
  folderGone: 'Questa cartella non esiste più. Scegline un’altra.',
  imgGenerated: 'Ha disegnato',
  imgGenerating: 'Sta disegnando',
  imgGenerationFailed: 'Non ha potuto disegnare',
  imgNotRun: 'Non ha disegnato',
  imgPendingRetry: 'Non ha finito di disegnare',
  openImage: 'Apri l’immagine',
  imgEdit: 'Modifica l’immagine',
});
