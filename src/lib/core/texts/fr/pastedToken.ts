export const pastedToken = {
  title: 'Vous avez collé un secret : {{kind}}',
  what: 'Gardez-le hors de la conversation :',
  itemVault: 'La valeur est rangée dans vos secrets, où vos agents peuvent s’en servir.',
  itemMessage: 'Le message contient seulement son nom.',
  name: 'Nom du secret',
  nameHint: 'Capitales, chiffres et « _ ».',
  keep: 'Garder en secret',
  paste: 'Coller quand même',
  kind: {
    apiKey: 'clé d’API',
    gitToken: 'jeton d’accès Git',
    cloudKey: 'clé d’accès à un cloud',
    chatToken: 'jeton de messagerie',
    paymentKey: 'clé de paiement',
    webToken: 'jeton de session',
    privateKey: 'clé privée',
  },
} as const;
