export default {
  revisionDecks: { title: 'Revision' },
  checkpoints: { tabCards: 'Cards', tab: 'Tests' },
  retention: { tab: 'Retention' },
} as const;
