export default {
  revisionDecks: {
    title: 'Repaso',
  },
  checkpoints: {
    tabCards: 'Tarjetas',
    tab: 'Controles',
  },
  revisionTabs: { campaigns: 'Campañas' },
  retention: {
    tab: 'Memoria',
  },
} as const;
