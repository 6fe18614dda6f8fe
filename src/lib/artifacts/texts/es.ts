import { translationOf } from '@dovrane/ui/languages/translation.ts';
import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import acts from './es/acts.ts';
import media from './es/media.ts';
import panel from './es/panel.ts';
import stream from './es/stream.ts';
import webPage from './es/webPage.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()(
  joinTexts(acts, media, panel, stream, webPage, {
    common: {
      presentation: 'Presentación',
      flow: 'Recorrido',
      sketch: 'Boceto',
      html: 'Página web',
      document: 'Documento',
      repo: 'Repositorio de código',
      model3d: 'Modelo 3D',
      video: 'Vídeo',
      audio: 'Sonido',
    },
    libraryLink: { kind: 'Archivo de Microsoft 365' },
    artifacts: {
      tierViewer: 'Puede ver',
      tierCommenter: 'Puede comentar',
      tierSuggester: 'Puede sugerir',
      tierEditor: 'Puede editar',
    },
  }),
);
