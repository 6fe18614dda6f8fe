import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/attachments.ts';

export default translationOf<typeof french>()({
  attachments: {
    video: 'Vídeo',
    audio: 'Som',
    dvpPresentation: 'Apresentação',
    dvfLesson: 'Lição',
    scormSlide: 'Diapositivo de curso',
    scormLesson: 'Lição de curso',
    graphicImporting: 'O desenho está a ser preparado…',
    deckImporting: 'A apresentação está a ser preparada…',
    deckImportFailed:
      'Não foi possível preparar o ficheiro. Transfira-o para o abrir noutro sítio.',
  },
});
