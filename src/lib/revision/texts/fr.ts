/** Cards, tests, and how fast one forgets. */
export default {
  revisionDecks: { title: 'Révision' },
  checkpoints: { tabCards: 'Cartes', tab: 'Tests' },
  retention: { tab: 'Mémoire' },
} as const;
