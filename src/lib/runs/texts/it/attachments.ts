import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/attachments.ts';

export default translationOf<typeof french>()({
  attachments: {
    video: 'Video',
    audio: 'Audio',
    dvpPresentation: 'Presentazione',
    dvfLesson: 'Lezione',
    scormSlide: 'Diapositiva del corso',
    scormLesson: 'Lezione del corso',
    graphicImporting: 'Il disegno è in preparazione…',
    deckImporting: 'La presentazione è in preparazione…',
    deckImportFailed: 'Non è stato possibile preparare il file. Scaricalo per aprirlo altrove.',
  },
});
