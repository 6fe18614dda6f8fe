export default {
  revisionDecks: {
    title: 'Ripasso',
  },
  checkpoints: {
    tabCards: 'Carte',
    tab: 'Verifiche',
  },
  revisionTabs: { campaigns: 'Campagne' },
  retention: {
    tab: 'Memoria',
  },
} as const;
