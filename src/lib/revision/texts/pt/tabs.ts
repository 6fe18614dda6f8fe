export default {
  revisionDecks: {
    title: 'Revisão',
  },
  checkpoints: {
    tabCards: 'Cartões',
    tab: 'Verificações',
  },
  retention: {
    tab: 'Memória',
  },
} as const;
