export default {
  revisionDecks: {
    title: 'Revision',
  },
  checkpoints: {
    tabCards: 'Cards',
    tab: 'Checkpoints',
  },
  retention: {
    tab: 'Retention',
  },
} as const;
