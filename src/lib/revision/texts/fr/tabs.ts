export default {
  revisionDecks: {
    title: 'Révisions',
  },
  checkpoints: {
    tabCards: 'Cartes',
    tab: 'Contrôles',
  },
  revisionTabs: { campaigns: 'Campagnes' },
  retention: {
    tab: 'Mémoire',
  },
} as const;
