/** How a run ended that did not end well. */
export default {
  chat: {
    runErrorLabel: 'Arrêt prématuré.',
    runErrorRelaunch: 'Recommencer',
    runErrorDetails: 'Voir ce qui s’est passé',
    unfinishedTurn: 'L’agent s’est arrêté avant de répondre.',
    unfinishedTurnBecause: 'L’agent s’est arrêté avant de répondre : {{cause}}.',
    unfinishedTurnGathered: 'Il avait réuni {{n}} {{n:élément|éléments}}.',
    unfinishedTurnFiles: 'Fichiers conservés : {{files}}.',
    unfinishedTurnAskAgain: 'Reposez la question pour continuer.',
    endingCause: {
      time_limit: 'le temps était écoulé',
      steps_spent: 'trop d’étapes auraient été nécessaires',
      no_progress: 'il n’avançait plus',
      repeated_failure: 'la même action échouait sans cesse',
      run_error: 'une erreur est survenue',
      llm_stalled: 'le modèle ne répondait plus',
      killed: 'il a été interrompu',
    },
    runFailed: 'L’agent n’a pas pu terminer.',
    actingToolExternal: 'un service externe',
    runErrorKind: {
      provider_rate_limited:
        'Le modèle reçoit trop de demandes en ce moment. Réessayez dans quelques minutes.',
      memory_cap_exceeded: 'Ce travail demandait plus de mémoire que l’agent n’en a.',
      killed: 'L’agent a été arrêté avant la fin.',
      egress_lost: 'L’agent n’a pas pu accéder à Internet.',
      thread_store_unavailable:
        'Les fichiers de cette conversation sont momentanément inaccessibles.',
      conversation_unavailable: 'Cette conversation est momentanément inaccessible.',
      backend_refused: 'Le service n’a pas pu poursuivre ce travail.',
      live_restart_refused: 'Le travail a été interrompu et n’a pas pu reprendre.',
      thread_history_refused: 'Le modèle n’a pas pu lire l’historique de cette conversation.',
      died_in_acting_call:
        'L’agent s’est arrêté en pleine action ({{tool}}). Vérifiez le résultat avant de relancer.',
      model_not_allowed: 'Votre compte ne donne pas accès à ce modèle.',
      no_backend_in_residency:
        'Aucun modèle n’est disponible dans la région où vos données doivent rester.',
      unknown_instance: 'Cet agent n’existe plus.',
      speech_did_not_end: 'La dictée ne s’est pas terminée, l’agent n’a donc pas commencé.',
      continuation_not_supported: 'Ce modèle ne peut pas reprendre une réponse commencée.',
      context_too_large:
        'Cette conversation est trop longue pour ce modèle. Commencez-en une nouvelle.',
      device_never_returned: 'L’appareil sur lequel l’agent travaillait ne s’est plus reconnecté.',
      lease_expired: 'L’appareil sur lequel l’agent travaillait ne répond plus.',
      ended_without_answer: 'L’agent a terminé sans donner de réponse.',
    },
    artifactNotDelivered: {
      too_large: 'Le fichier est trop volumineux pour être remis.',
      unsupported_format: 'Ce format de fichier ne peut pas être remis.',
      not_found: 'L’agent n’a pas trouvé le fichier qu’il voulait remettre.',
      storage_unreachable:
        'Le stockage des fichiers ne répond pas, le fichier n’a donc pas été remis.',
      unknown: 'Le fichier n’a pas pu être remis.',
    },
  },
} as const;
