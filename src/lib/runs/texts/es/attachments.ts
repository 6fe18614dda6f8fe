import { translationOf } from '#lib/core/texts/dictionary.ts';
import type french from '../fr/attachments.ts';

export default translationOf<typeof french>()({
  attachments: {
    kind: {
      pdf: 'PDF',
      document: 'Documento',
      spreadsheet: 'Hoja de cálculo',
      presentation: 'Presentación',
      data: 'Datos',
      webPage: 'Página web',
      text: 'Texto',
    },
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
