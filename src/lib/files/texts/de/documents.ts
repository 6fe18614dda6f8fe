import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/documents.ts';

export default translationOf<typeof french>()({
  pdf: {
    zoomIn: 'Vergrössern',
    zoomOut: 'Verkleinern',
    fitWidth: 'An die Breite anpassen',
    fitPage: 'Ganze Seite',
  },
  artifactPanel: {
    documentPreviousPage: 'Vorherige Seite',
    documentNextPage: 'Nächste Seite',
    pagesRegion: 'Seiten des Dokuments',
    pagesFailed: 'Der Rest dieses Dokuments konnte nicht geschrieben werden.',
  },
  fileViewer: {
    cannotOpen:
      'Diese Datei lässt sich nicht öffnen. Vielleicht ist sie beschädigt oder mit einem Passwort geschützt.',
    previewUnavailable: 'Für diese Datei gibt es keine Vorschau.',
  },
});
