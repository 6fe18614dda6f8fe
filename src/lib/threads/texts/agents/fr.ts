/** The helpers of a conversation's agent. */
export default {
  chat: {
    liveWork: {
      stopAgent: 'Arrêter',
      stopAgentConfirm: 'Arrêter cet agent',
      retry: 'Confie la même tâche à un nouvel agent',
      retryFailed: 'La tâche n’a pas pu être relancée. Réessayez dans un instant.',
      pageStopAsked: 'L’agent s’arrête dès qu’il a fini ce qu’il est en train de faire.',
      pageStopFailed: 'L’agent n’a pas pu être arrêté. Réessayez dans un instant.',
      hereRunning: '{{n}} {{n:agent travaille|agents travaillent}} ici',
      agentsOne: '1 agent',
      agents: '{{n}} agents',
      close: 'Fermer le travail de cet agent',
      views: 'Ce qui est montré',
      steps: 'Étapes',
      report: 'Rapport',
      noReport: 'Cet agent n’a pas laissé de rapport.',
      reportToCome: 'Le rapport vient quand l’agent a terminé.',
      reportUnread: 'Le rapport n’a pas pu être lu.',
      unread: 'Le travail de cet agent n’a pas pu être lu.',
      say: 'Dire quelque chose à cet agent',
      said: 'Vous : {{text}}',
      saidTooLate: 'L’agent a terminé avant de pouvoir lire votre message.',
      sayFailed: 'Votre message n’est pas passé. Réessayez dans un instant.',
    },
  },
} as const;
