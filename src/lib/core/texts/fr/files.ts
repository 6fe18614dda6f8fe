export const files = {
  saveFailed: '« {{name}} » n’a pas pu être enregistré.',
  unnamed: 'fichier',
  downloadedInstead: '« {{name}} » ne s’ouvre pas encore ici : le fichier est téléchargé.',
} as const;
