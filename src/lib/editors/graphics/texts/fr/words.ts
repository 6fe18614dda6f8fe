export default {
  canvas: {
    words: {
      ignore: 'Ignorer',
      learn: 'Ajouter au dictionnaire',
      noSuggestion: 'Aucune suggestion',
      notPasted: 'Le navigateur ne donne pas accès au presse-papiers. Collez avec Ctrl+V.',
    },
  },
} as const;
