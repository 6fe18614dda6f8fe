import { joinTexts } from '#lib/core/texts/joinTexts.ts';
import acts from './fr/acts.ts';
import media from './fr/media.ts';
import panel from './fr/panel.ts';
import stream from './fr/stream.ts';
import webPage from './fr/webPage.ts';

export default joinTexts(acts, media, panel, stream, webPage, {
  common: {
    presentation: 'Présentation',
    flow: 'Parcours',
    sketch: 'Croquis',
    html: 'Page web',
    document: 'Document',
    repo: 'Dépôt de code',
    model3d: 'Modèle 3D',
    video: 'Vidéo',
    audio: 'Son',
  },
  libraryLink: { kind: 'Fichier Microsoft 365' },
  artifacts: {
    tierViewer: 'Peut voir',
    tierCommenter: 'Peut commenter',
    tierSuggester: 'Peut suggérer',
    tierEditor: 'Peut modifier',
  },
});
