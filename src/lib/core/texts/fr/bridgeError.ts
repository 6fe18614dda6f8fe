export const bridgeError = {
  network: 'Connexion impossible. Vérifiez votre réseau, puis réessayez.',
  unauthorized: 'Votre session est terminée. Reconnectez-vous pour continuer.',
  sign_in_failed: 'La connexion a échoué. Réessayez.',
  payment_required: 'Votre offre ne couvre pas cette action, ou son budget est épuisé.',
  forbidden: 'Vous n’avez pas le droit de faire cela.',
  not_found: 'Cet élément n’existe pas, ou plus.',
  gone: 'Cet élément a été supprimé.',
  conflict: 'Quelqu’un a modifié cet élément entre-temps. Relisez-le avant de recommencer.',
  precondition_failed:
    'Une version plus récente existe. Rechargez, puis refaites votre modification.',
  rate_limited: 'Trop de demandes à la fois. Patientez un instant.',
  validation: 'Ces données ne peuvent pas être acceptées telles quelles.',
  too_long: 'C’est trop long. Raccourcissez, puis réessayez.',
  server: 'Le service a rencontré un problème. Réessayez dans un instant.',
  not_configured: 'Cette fonction n’est pas encore configurée ici.',
  no_bridge: 'L’application n’est pas reliée au service. Rechargez la page.',
  unknown: 'Cela n’a pas fonctionné. Réessayez.',
} as const;
