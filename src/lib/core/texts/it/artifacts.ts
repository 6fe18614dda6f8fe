import type { artifacts as french } from '../fr/artifacts.ts';
import { translationOf } from '../dictionary.ts';

export const artifacts = translationOf<typeof french>()({
  folderGone: 'Questa cartella non esiste più. Scegline un’altra.',
  imgGenerated: 'Disegnato',
  imgGenerating: 'Disegna',
  imgGenerationFailed: 'Non ha potuto disegnare',
  imgNotRun: 'Non ha disegnato',
  imgPendingRetry: 'Sta per riprovare:',
  openImage: 'Apri l’immagine',
  imgEdit: 'Modifica l’immagine',
});
