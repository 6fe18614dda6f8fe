export const vault = {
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
} as const;
