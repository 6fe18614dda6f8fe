import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/documents.ts';

export default translationOf<typeof french>()({
  pdf: {
    zoomIn: 'Zoom in',
    zoomOut: 'Zoom out',
    fitWidth: 'Fit to width',
    fitPage: 'Whole page',
  },
  artifactPanel: {
    documentPreviousPage: 'Previous page',
    documentNextPage: 'Next page',
    pagesRegion: 'Pages of the document',
    pagesFailed: 'The rest of this document couldn’t be written.',
  },
  fileViewer: {
    cannotOpen: 'This file can’t be opened. It may be damaged or protected by a password.',
    previewUnavailable: 'There is no preview of this file.',
  },
});
