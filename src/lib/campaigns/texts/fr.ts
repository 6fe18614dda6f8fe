export default {
  campaigns: { title: 'Campagnes' },
} as const;
