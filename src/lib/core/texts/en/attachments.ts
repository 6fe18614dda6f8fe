import type { attachments as french } from '../fr/attachments.ts';
import { translationOf } from '../dictionary.ts';

export const attachments = translationOf<typeof french>()({
  kind: {
    pdf: 'PDF',
    document: 'Document',
    spreadsheet: 'Spreadsheet',
    presentation: 'Presentation',
    data: 'Data',
    webPage: 'Web page',
    text: 'Text',
  },
  video: 'Video',
  audio: 'Sound',
  dvpPresentation: 'Presentation',
  dvfLesson: 'Lesson',
  scormSlide: 'Course slide',
  scormLesson: 'Course lesson',
  graphicImporting: 'The drawing is being prepared…',
  deckImporting: 'The presentation is being prepared…',
  deckImportFailed: 'This file couldn’t be prepared. Download it to open it elsewhere.',
});
