export const devices = {
  never: 'Jamais',
  justNow: 'À l’instant',
  minutesAgo: 'Il y a {{n}} min',
  hoursAgo: 'Il y a {{n}} h',
  daysAgo: 'Il y a {{n}} {{n:jour|jours}}',
} as const;
