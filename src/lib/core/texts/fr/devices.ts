export const devices = {
  never: 'Jamais',
  justNow: 'À l’instant',
  minutesAgo: 'Il y a {{n}} min',
  hoursAgo: 'Il y a {{n}} h',
  daysAgo: 'Il y a {{n}} {{n:jour|jours}}',
  discussions: 'Où travaillent les agents',
  connectTitle: 'Reliez un ordinateur',
  connectBody:
    'Les agents peuvent aussi travailler sur vos ordinateurs, avec les fichiers qui s’y trouvent.',
  connectStep1: 'Ouvrez l’application Dovrane sur l’ordinateur.',
  connectStep2: 'Connectez-vous-y avec {{email}}.',
  connectStep2Anon: 'Connectez-vous-y avec le même compte qu’ici.',
  connectStep3: 'Commencez-y une conversation : elle apparaît ici d’elle-même.',
  connectShortcut: 'retrouve une conversation depuis n’importe quelle page.',
} as const;
