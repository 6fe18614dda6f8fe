import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import acts from './en/acts.ts';
import media from './en/media.ts';
import panel from './en/panel.ts';
import stream from './en/stream.ts';
import webPage from './en/webPage.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(acts, media, panel, stream, webPage, {
    common: {
      presentation: 'Presentation',
      flow: 'Lesson',
      sketch: 'Sketch',
      html: 'Web page',
      document: 'Document',
      repo: 'Code repository',
      model3d: '3D model',
      video: 'Video',
      audio: 'Sound',
    },
    libraryLink: { kind: 'Microsoft 365 file' },
    artifacts: {
      tierViewer: 'Can view',
      tierCommenter: 'Can comment',
      tierSuggester: 'Can suggest',
      tierEditor: 'Can edit',
    },
  }),
);
