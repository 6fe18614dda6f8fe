export default {
  revisionDecks: { title: 'Révision' },
  checkpoints: { tabCards: 'Cartes', tab: 'Tests' },
  retention: { tab: 'Mémoire' },
} as const;
