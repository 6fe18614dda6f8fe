/** `invite`: the page of an invitation; `sharedLink`: that of a link. */
export default {
  invite: {
    title: 'Invitation',
    by: '{{who}} partage ceci avec vous',
    untitled: 'Sans titre',
    openFolder: 'Ouvrir le dossier',
    openArtifact: 'Ouvrir',
    notFound: 'Cette invitation n’existe pas, ou plus.',
    expired: 'Cette invitation a expiré. Demandez-en une nouvelle.',
    emailMismatch:
      'Cette invitation est adressée à une autre personne. Connectez-vous avec l’adresse qui l’a reçue.',
    emailUnverified: 'Votre adresse e-mail doit d’abord être confirmée.',
    failed: 'L’invitation n’a pas pu être ouverte. Réessayez.',
    reopen: 'Cela n’a pas abouti. Rouvrez l’invitation depuis l’e-mail.',
    toShared: 'Voir ce qui est partagé avec vous',
    opening: 'Ouverture de l’invitation…',
  },
  sharedLink: {
    goneTitle: 'Ce lien ne mène plus nulle part',
    goneBody: 'Il a expiré, ou la personne qui l’a créé l’a retiré.',
    signInTitle: 'Connectez-vous pour ouvrir ce lien',
    signInBody: 'Il est réservé aux personnes qui ont un compte.',
    passwordTitle: 'Ce lien est protégé',
    password: 'Mot de passe',
    wrong: 'Ce n’est pas le bon mot de passe.',
    waits: 'Trop d’essais. Vous pourrez réessayer dans {{minutes}} min.',
    empty: 'Il n’y a encore rien ici.',
    noPreview: 'Ce fichier ne peut pas être affiché ici.',
    toApp: 'Ouvrir dans Dovrane',
  },
} as const;
