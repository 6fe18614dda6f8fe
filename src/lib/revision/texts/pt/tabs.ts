export default {
  revisionDecks: {
    title: 'Revisão',
  },
  checkpoints: {
    tabCards: 'Cartões',
    tab: 'Verificações',
  },
  revisionTabs: { campaigns: 'Campanhas' },
  retention: {
    tab: 'Memória',
  },
} as const;
