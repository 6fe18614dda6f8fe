import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import acts from './pt/acts.ts';
import media from './pt/media.ts';
import panel from './pt/panel.ts';
import stream from './pt/stream.ts';
import webPage from './pt/webPage.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(acts, media, panel, stream, webPage, {
    common: {
      presentation: 'Apresentação',
      flow: 'Percurso',
      sketch: 'Esboço',
      html: 'Página web',
      document: 'Documento',
      repo: 'Repositório de código',
      model3d: 'Modelo 3D',
      video: 'Vídeo',
      audio: 'Som',
    },
    libraryLink: { kind: 'Ficheiro do Microsoft 365' },
    artifacts: {
      tierViewer: 'Pode ver',
      tierCommenter: 'Pode comentar',
      tierSuggester: 'Pode sugerir',
      tierEditor: 'Pode editar',
    },
  }),
);
