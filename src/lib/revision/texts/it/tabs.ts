export default {
  revisionDecks: {
    title: 'Ripasso',
  },
  checkpoints: {
    tabCards: 'Carte',
    tab: 'Verifiche',
  },
  retention: {
    tab: 'Memoria',
  },
} as const;
