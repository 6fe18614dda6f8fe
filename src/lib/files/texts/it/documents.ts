import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/documents.ts';

export default translationOf<typeof french>()({
  pdf: {
    zoomIn: 'Ingrandisci',
    zoomOut: 'Riduci',
    fitWidth: 'Adatta alla larghezza',
    fitPage: 'Pagina intera',
  },
  artifactPanel: {
    documentPreviousPage: 'Pagina precedente',
    documentNextPage: 'Pagina successiva',
    pagesRegion: 'Pagine del documento',
    pagesFailed: 'Il resto di questo documento non è stato scritto.',
  },
  fileViewer: {
    cannotOpen: 'Questo file non si può aprire. Forse è danneggiato o protetto da una password.',
    previewUnavailable: 'Non c’è un’anteprima di questo file.',
  },
});
