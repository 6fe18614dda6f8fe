export const signInBusy = {
  title: 'La connexion prend un instant',
  body: 'Beaucoup de personnes se connectent en ce moment. Patientez quelques secondes, puis réessayez.',
} as const;
