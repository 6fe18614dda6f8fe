export const artifacts = {
  folderGone: 'Ce dossier n’existe plus. Choisissez-en un autre.',
  imgGenerated: 'A dessiné',
  imgGenerating: 'Dessine',
  imgGenerationFailed: 'N’a pas pu dessiner',
  imgNotRun: 'N’a pas dessiné',
  imgPendingRetry: 'N’a pas fini de dessiner',
  openImage: 'Ouvrir l’image',
  imgEdit: 'Modifier l’image',
} as const;
