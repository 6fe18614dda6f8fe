export default {
  revisionDecks: {
    title: 'Wiederholen',
  },
  checkpoints: {
    tabCards: 'Karten',
    tab: 'Lernkontrollen',
  },
  retention: {
    tab: 'Gedächtnis',
  },
} as const;
