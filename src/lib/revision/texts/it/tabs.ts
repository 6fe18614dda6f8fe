export default {
  revisionDecks: { title: 'Ripasso' },
  checkpoints: { tabCards: 'Carte', tab: 'Test' },
  retention: { tab: 'Memoria' },
} as const;
