import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/documents.ts';

export default translationOf<typeof french>()({
  pdf: {
    zoomIn: 'Ampliar',
    zoomOut: 'Reduzir',
    fitWidth: 'Ajustar à largura',
    fitPage: 'Página inteira',
  },
  artifactPanel: {
    documentPreviousPage: 'Página anterior',
    documentNextPage: 'Página seguinte',
    pagesRegion: 'Páginas do documento',
    pagesFailed: 'Não foi possível escrever o resto deste documento.',
  },
  fileViewer: {
    cannotOpen:
      'Não é possível abrir este ficheiro. Pode estar danificado ou protegido por uma palavra-passe.',
    previewUnavailable: 'Não há pré-visualização deste ficheiro.',
  },
});
