/** Secrets that agents need, or that were pasted into a message. */
export default {
  interrupt: {
    secretRequest: 'L’agent a besoin d’identifiants',
    secretRequestSite: 'Ces identifiants appartiendront au site',
    secretRequestSiteLink: 'Ouvrir la page du site',
    secretRequestHost: 'Ils servent à se connecter à {{host}}.',
    secretRequestValue: 'Valeur',
    secretRequestReplace: 'Nouvelle valeur',
    secretRequestHint:
      'La valeur est rangée avec vos identifiants et n’apparaît nulle part dans la conversation. Vos agents pourront s’en servir.',
    secretRequestSiteHint:
      'La valeur est rangée avec les identifiants du site et n’apparaît nulle part dans la conversation.',
    secretRequestDecline: 'Ne pas donner',
    secretRequestKeep: 'L’agent se sert de la valeur que vous avez déjà enregistrée.',
    secretRequestSave: 'Enregistre la valeur avec vos identifiants ; l’agent continue ensuite.',
    secretRequestSiteSave:
      'Enregistre la valeur avec les identifiants du site ; l’agent continue ensuite.',
  },
  chat: {
    pastedToken: {
      title: 'Vous avez collé des identifiants : {{kind}}',
      what: 'Gardez-les hors de la conversation :',
      itemVault: 'La valeur est rangée avec vos identifiants, où vos agents peuvent s’en servir.',
      itemMessage: 'Le message contient seulement leur nom.',
      name: 'Nom des identifiants',
      nameHint: 'Capitales, chiffres et « _ ».',
      keep: 'Garder avec mes identifiants',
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
    },
  },
} as const;
