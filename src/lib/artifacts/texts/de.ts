import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import acts from './de/acts.ts';
import media from './de/media.ts';
import panel from './de/panel.ts';
import stream from './de/stream.ts';
import webPage from './de/webPage.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(acts, media, panel, stream, webPage, {
    common: {
      presentation: 'Präsentation',
      flow: 'Lernpfad',
      sketch: 'Skizze',
      html: 'Webseite',
      document: 'Dokument',
      repo: 'Code-Ablage',
      model3d: '3D-Modell',
      video: 'Video',
      audio: 'Ton',
    },
    libraryLink: { kind: 'Microsoft-365-Datei' },
    artifacts: {
      tierViewer: 'Kann ansehen',
      tierCommenter: 'Kann kommentieren',
      tierSuggester: 'Kann vorschlagen',
      tierEditor: 'Kann bearbeiten',
    },
  }),
);
