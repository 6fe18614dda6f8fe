export const signInBusy = {
  title: 'La connexion se prépare',
  body: 'Beaucoup de personnes se connectent en ce moment. Patientez quelques secondes, puis réessayez.',
} as const;
