export default {
  revisionDecks: {
    title: 'Wiederholen',
  },
  checkpoints: {
    tabCards: 'Karten',
    tab: 'Lernkontrollen',
  },
  revisionTabs: { campaigns: 'Kampagnen' },
  retention: {
    tab: 'Gedächtnis',
  },
} as const;
