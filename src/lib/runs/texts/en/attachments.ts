import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/attachments.ts';

export default translationOf<typeof french>()({
  attachments: {
    video: 'Video',
    audio: 'Sound',
    dvpPresentation: 'Presentation',
    dvfLesson: 'Lesson',
    scormSlide: 'Course slide',
    scormLesson: 'Course lesson',
    graphicImporting: 'The drawing is being prepared…',
    deckImporting: 'The presentation is being prepared…',
    deckImportFailed: 'This file couldn’t be prepared. Download it to open it elsewhere.',
  },
});
