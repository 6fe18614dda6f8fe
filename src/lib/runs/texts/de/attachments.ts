import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/attachments.ts';

export default translationOf<typeof french>()({
  attachments: {
    video: 'Video',
    audio: 'Ton',
    dvpPresentation: 'Präsentation',
    dvfLesson: 'Lektion',
    scormSlide: 'Kursfolie',
    scormLesson: 'Kurslektion',
    graphicImporting: 'Die Zeichnung wird vorbereitet…',
    deckImporting: 'Die Präsentation wird vorbereitet…',
    deckImportFailed:
      'Diese Datei liess sich nicht vorbereiten. Laden Sie sie herunter, um sie anderswo zu öffnen.',
  },
});
