import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/media.ts';

export default translationOf<typeof french>()({
  media: {
    read: 'Leggi il testo',
    follow: 'Segui l’ascolto',
    transcript: 'Che cosa si dice',
    captionsLabel: 'Sottotitoli',
    credit: 'Autore e diritti',
    creditSource: 'Fonte',
    creditModified: 'Modificato',
    aiGenerated: 'Creato con l’IA',
  },
  artifactPage: { editAnnotate: 'Disegnare e scrivere su questa immagine' },
  artifactPanel: {
    noImage: 'Questa immagine non ha un file.',
    noVideo: 'Questo video non ha un file.',
    noModel3d: 'Questo modello non ha un file.',
    workspaceLabel: 'Cartella di lavoro',
    model3dUnsupportedCompression:
      'Questo modello è compresso in un modo che qui non si può mostrare.',
    model3dLoadFailed: 'Non è stato possibile aprire questo modello.',
  },
});
