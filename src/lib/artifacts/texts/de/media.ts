import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/media.ts';

export default translationOf<typeof french>()({
  media: {
    read: 'Text lesen',
    follow: 'Mitlesen',
    transcript: 'Was gesagt wird',
    captionsLabel: 'Untertitel',
    credit: 'Urheber und Rechte',
    creditSource: 'Quelle',
    creditModified: 'Bearbeitet',
    aiGenerated: 'Mit KI erstellt',
  },
  artifactPage: { editAnnotate: 'Auf diesem Bild zeichnen und schreiben' },
  artifactPanel: {
    noImage: 'Dieses Bild hat keine Datei.',
    noVideo: 'Dieses Video hat keine Datei.',
    noModel3d: 'Dieses Modell hat keine Datei.',
    workspaceLabel: 'Arbeitsordner',
    model3dUnsupportedCompression:
      'Dieses Modell ist so komprimiert, dass es hier nicht gezeigt werden kann.',
    model3dLoadFailed: 'Dieses Modell liess sich nicht öffnen.',
  },
});
