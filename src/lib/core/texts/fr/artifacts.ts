export const artifacts = {
  folderGone: 'Ce dossier n’existe plus. Choisissez-en un autre.',
} as const;
