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
  vault: {
    refusal: {
      nameInvalid:
        'Utilisez des capitales, des chiffres et « _ », sans chiffre au début, par exemple API_TOKEN.',
      nameReserved: 'L’environnement des agents utilise déjà ce nom. Choisissez-en un autre.',
      valueInvalid: 'Il manque la valeur.',
      valueTooLarge: 'La valeur dépasse 32 Kio.',
      exists: 'Vous avez déjà des identifiants de ce nom. Choisissez-en un autre.',
      changedMeanwhile:
        'Ces identifiants viennent d’être modifiés ailleurs. Écrivez de nouveau la valeur pour la remplacer.',
      notFound: 'Ces identifiants n’existent plus.',
      tooMany: 'Vous avez enregistré autant d’identifiants que possible. Supprimez-en d’abord.',
      vaultUnavailable:
        'Les identifiants ne peuvent pas être enregistrés en ce moment. Réessayez dans un instant.',
      gitHostInvalid: 'Ce nom de serveur Git n’est pas valide.',
      gitHostImmutable: 'Le serveur Git d’identifiants enregistrés ne peut pas changer.',
      gitHostTaken: 'D’autres identifiants servent déjà pour ce serveur Git.',
      siteUnavailable:
        'Les identifiants des sites ne peuvent pas encore être enregistrés ici. Refusez la demande pour que l’agent continue sans eux.',
      answerNotSent:
        'Les identifiants sont enregistrés, mais l’agent n’a pas été prévenu. Enregistrez la valeur encore une fois.',
      failed: 'La réponse n’est pas passée. Réessayez.',
    },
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
