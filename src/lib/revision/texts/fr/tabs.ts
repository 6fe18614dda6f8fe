export default {
  revisionDecks: {
    title: 'Révisions',
  },
  checkpoints: {
    tabCards: 'Cartes',
    tab: 'Contrôles',
  },
  retention: {
    tab: 'Mémoire',
  },
} as const;
