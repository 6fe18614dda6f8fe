import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/documents.ts';

export default translationOf<typeof french>()({
  pdf: {
    zoomIn: 'Ampliar',
    zoomOut: 'Reducir',
    fitWidth: 'Ajustar al ancho',
    fitPage: 'Página entera',
  },
  artifactPanel: {
    documentPreviousPage: 'Página anterior',
    documentNextPage: 'Página siguiente',
    pagesRegion: 'Páginas del documento',
    pagesFailed: 'No se pudo escribir el resto de este documento.',
  },
  fileViewer: {
    cannotOpen: 'Este archivo no se puede abrir. Quizá esté dañado o protegido con una contraseña.',
    previewUnavailable: 'No hay vista previa de este archivo.',
  },
});
