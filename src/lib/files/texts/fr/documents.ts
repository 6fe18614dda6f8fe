export default {
  pdf: {
    zoomIn: 'Agrandir',
    zoomOut: 'Réduire',
    fitWidth: 'Ajuster à la largeur',
    fitPage: 'Page entière',
  },
  artifactPanel: {
    documentPreviousPage: 'Page précédente',
    documentNextPage: 'Page suivante',
    pagesRegion: 'Pages du document',
    pagesFailed: 'La suite de ce document n’a pas pu être écrite.',
  },
  fileViewer: {
    cannotOpen:
      'Ce fichier ne peut pas être ouvert. Il est peut-être endommagé ou protégé par un mot de passe.',
    previewUnavailable: 'Aucun aperçu pour ce fichier.',
  },
} as const;
