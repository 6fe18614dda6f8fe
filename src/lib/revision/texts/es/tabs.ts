export default {
  revisionDecks: {
    title: 'Repaso',
  },
  checkpoints: {
    tabCards: 'Tarjetas',
    tab: 'Controles',
  },
  retention: {
    tab: 'Memoria',
  },
} as const;
