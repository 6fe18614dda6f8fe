export default {
  revisionDecks: { title: 'Wiederholen' },
  checkpoints: { tabCards: 'Karten', tab: 'Tests' },
  retention: { tab: 'Gedächtnis' },
} as const;
