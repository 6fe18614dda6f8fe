import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import acts from './it/acts.ts';
import media from './it/media.ts';
import panel from './it/panel.ts';
import stream from './it/stream.ts';
import webPage from './it/webPage.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(acts, media, panel, stream, webPage, {
    common: {
      presentation: 'Presentazione',
      flow: 'Percorso',
      sketch: 'Schizzo',
      html: 'Pagina web',
      document: 'Documento',
      repo: 'Archivio di codice',
      model3d: 'Modello 3D',
      video: 'Video',
      audio: 'Audio',
    },
    libraryLink: { kind: 'File Microsoft 365' },
    artifacts: {
      tierViewer: 'Può vedere',
      tierCommenter: 'Può commentare',
      tierSuggester: 'Può suggerire',
      tierEditor: 'Può modificare',
    },
  }),
);
