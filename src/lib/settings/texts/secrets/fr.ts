/** What people keep for their agents, and nobody reads again. */
export default {
  vault: {
    intro:
      'Jetons, clés et mots de passe dont vos agents se servent. Personne ne peut relire leur valeur, pas même vous.',
    add: 'Ajouter des identifiants',
    listLabel: 'Vos identifiants',
    more: 'En voir plus',
    noMatch: 'Rien ne correspond à « {{query}} ».',
    search: { label: 'Chercher parmi vos identifiants', placeholder: 'Nom ou serveur' },
    empty: {
      title: 'Vous n’avez pas encore d’identifiants',
      text: 'Enregistrez par exemple le jeton d’un serveur : vos agents s’y connectent sans jamais vous le montrer.',
    },
    col: {
      sort: 'Trier par',
      ascending: 'ordre croissant',
      descending: 'ordre décroissant',
      name: 'Nom',
      created: 'Créés',
      replaced: 'Remplacés',
      used: 'Utilisés',
    },
    row: {
      gitHostChip: 'Git',
      gitHostTitle: 'Servent à se connecter à {{host}}',
      never: 'Jamais',
      actions: 'Actions pour {{name}}',
      replace: 'Remplacer la valeur',
      revoke: 'Révoquer',
    },
    write: {
      newTitle: 'Ajouter des identifiants',
      replaceTitle: 'Remplacer la valeur de {{name}}',
      close: 'Fermer',
      cancel: 'Annuler',
      name: 'Nom',
      nameHint: 'Capitales, chiffres et « _ », par exemple API_TOKEN. Il ne changera plus.',
      value: 'Valeur',
      newValue: 'Nouvelle valeur',
      valueHint: 'Une fois enregistrée, elle ne peut plus être lue, seulement remplacée.',
      git: 'Pour un serveur Git',
      gitHint: 'Vos agents s’en servent quand ils récupèrent ou envoient du code.',
      host: 'Serveur',
      hostHint: 'Par exemple git.example.org. Il ne changera plus.',
      username: 'Nom d’utilisateur',
      usernameHint: 'Facultatif : la plupart des serveurs se contentent du jeton.',
      add: 'Enregistrer',
      replace: 'Remplacer',
    },
    revoke: {
      title: 'Révoquer {{name}} ?',
      text: 'La valeur est effacée pour toujours. Les agents qui en ont besoin vous la demanderont.',
      close: 'Fermer',
      cancel: 'Garder',
      confirm: 'Révoquer',
    },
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
      failed: 'Cela n’a pas fonctionné. Réessayez.',
    },
  },
} as const;
