import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/attachments.ts';

export default translationOf<typeof french>()({
  attachments: {
    video: 'Vídeo',
    audio: 'Audio',
    dvpPresentation: 'Presentación',
    dvfLesson: 'Lección',
    scormSlide: 'Diapositiva de curso',
    scormLesson: 'Lección de curso',
    graphicImporting: 'El dibujo se está preparando…',
    deckImporting: 'La presentación se está preparando…',
    deckImportFailed: 'No se ha podido preparar el archivo. Descárgalo para abrirlo en otro sitio.',
  },
});
