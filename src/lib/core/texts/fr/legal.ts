export const legal = {
  notice: { title: 'Mentions légales' },
  privacy: { title: 'Protection des données' },
  terms: { title: 'Conditions d’utilisation' },
  common: { version: 'Version du {{date}}', documents: 'Documents juridiques' },
  company: 'Dovrane est développé par {{maker}}.',
  backToTop: 'Retour en haut',
  unnamedOperator: 'La personne ou l’organisation qui a installé ce service',
} as const;
