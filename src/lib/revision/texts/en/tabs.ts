export default {
  revisionDecks: {
    title: 'Revision',
  },
  checkpoints: {
    tabCards: 'Cards',
    tab: 'Checkpoints',
  },
  revisionTabs: { campaigns: 'Campaigns' },
  retention: {
    tab: 'Retention',
  },
} as const;
