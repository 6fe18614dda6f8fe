/** The panel of one run; they are part of the group `runPanel`. */
export const runDetail = {
  runDetail: 'Déroulement de la réponse',
  closePanel: 'Fermer le déroulement',
  plan: 'Plan',
  thought: 'Réflexion',
  errors: 'Erreurs',
  result: 'Résultat',
  noEventYet: 'L’agent n’a encore rien fait.',
  unread: 'Le déroulement n’a pas pu être lu.',
  phase: {
    queued: 'En file d’attente',
    held: 'En attente',
    running: 'En cours',
    suspended: 'Attend une réponse',
    stopped: 'Arrêté',
    completed: 'Terminé',
    failed: 'Échoué',
  },
} as const;
