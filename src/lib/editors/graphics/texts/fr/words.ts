export default {
  canvas: {
    words: {
      ignore: 'Ignorer',
      learn: 'Ajouter au dictionnaire',
      allRemarks: 'Tous les commentaires',
      noSuggestion: 'Aucune suggestion',
      notPasted: 'Le navigateur ne donne pas accès au presse-papiers. Collez avec Ctrl+V.',
    },
  },
} as const;
