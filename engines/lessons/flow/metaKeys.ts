/** What a lesson says of itself, beside its blocks. */
export const FLOW_META_KEYS = [
  'title',
  'subtitle',
  'author',
  'cover',
  'coverStyle',
  'coverWide',
  'theme',
  'palette',
  'showSummary',
  'themeFull',
  'coverHeight',
] as const;
