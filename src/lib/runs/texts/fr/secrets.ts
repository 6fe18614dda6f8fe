/** Secrets that agents need, or that were pasted into a message. */
export default {
  interrupt: {
    secretRequest: 'L’agent a besoin d’un secret',
    secretRequestSite: 'Ce secret appartiendra au site',
    secretRequestSiteLink: 'Ouvrir la page du site',
    secretRequestHost: 'Il sert à se connecter à {{host}}.',
    secretRequestValue: 'Valeur',
    secretRequestReplace: 'Nouvelle valeur',
    secretRequestHint:
      'La valeur est rangée dans vos secrets et n’apparaît nulle part dans la conversation. Vos agents pourront s’en servir.',
    secretRequestSiteHint:
      'La valeur est rangée dans les secrets du site et n’apparaît nulle part dans la conversation.',
    secretRequestDecline: 'Ne pas donner',
    secretRequestKeep: 'L’agent se sert de la valeur que vous avez déjà enregistrée.',
    secretRequestSave: 'Enregistre la valeur dans vos secrets ; l’agent continue ensuite.',
    secretRequestSiteSave:
      'Enregistre la valeur dans les secrets du site ; l’agent continue ensuite.',
  },
  vault: {
    refusal: {
      nameInvalid:
        'Utilisez des capitales, des chiffres et « _ », sans chiffre au début, par exemple API_TOKEN.',
      nameReserved: 'L’environnement des agents utilise déjà ce nom. Choisissez-en un autre.',
      valueInvalid: 'Il manque la valeur.',
      valueTooLarge: 'La valeur dépasse 32 Kio.',
      exists: 'Vous avez déjà un secret de ce nom. Choisissez-en un autre.',
      changedMeanwhile:
        'Ce secret vient d’être modifié ailleurs. Écrivez de nouveau la valeur pour la remplacer.',
      notFound: 'Ce secret n’existe plus.',
      tooMany: 'Vous avez atteint le nombre maximal de secrets. Supprimez-en un d’abord.',
      vaultUnavailable:
        'Les secrets ne peuvent pas être enregistrés en ce moment. Réessayez dans un instant.',
      gitHostInvalid: 'Ce nom de serveur Git n’est pas valide.',
      gitHostImmutable: 'Le serveur Git d’un secret ne peut pas changer.',
      gitHostTaken: 'Un autre secret sert déjà pour ce serveur Git.',
      siteUnavailable:
        'Les secrets des sites ne peuvent pas encore être enregistrés ici. Refusez la demande pour que l’agent continue sans ce secret.',
      answerNotSent:
        'Le secret est enregistré, mais l’agent n’a pas été prévenu. Enregistrez la valeur encore une fois.',
      failed: 'La réponse n’est pas passée. Réessayez.',
    },
  },
  chat: {
    pastedToken: {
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
    },
  },
} as const;
