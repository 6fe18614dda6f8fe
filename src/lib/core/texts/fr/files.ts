export const files = {
  saveFailed: '« {{name}} » n’a pas pu être enregistré.',
  unnamed: 'fichier',
} as const;
