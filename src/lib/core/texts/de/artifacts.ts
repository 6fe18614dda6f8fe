import type { artifacts as french } from '../fr/artifacts.ts';
import { translationOf } from '../dictionary.ts';

export const artifacts = translationOf<typeof french>()({
  folderGone: 'Diesen Ordner gibt es nicht mehr. Wählen Sie einen anderen.',
  imgGenerated: 'Gezeichnet:',
  imgGenerating: 'Zeichnet',
  imgGenerationFailed: 'Nicht gezeichnet:',
  imgNotRun: 'Nicht gezeichnet:',
  imgPendingRetry: 'Noch nicht fertig gezeichnet:',
  openImage: 'Bild öffnen',
  imgEdit: 'Bild bearbeiten',
});
