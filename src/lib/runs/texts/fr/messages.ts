/** What people and agents say to each other, and what can be done with it. */
export default {
  chat: {
    handedOffBy: 'Transmis par {{assistant}}',
    commentedOn: 'À propos de « {{title}} »',
    messageMore: 'Tout afficher',
    messageLess: 'Réduire',
    messagePending: 'Envoi en cours',
    copyMessage: 'Copier le message',
    copyAnswer: 'Copier la réponse',
    inspectRunHint: 'Voir comment cette réponse est née',
    previousAnswer: 'Réponse précédente',
    nextAnswer: 'Réponse suivante',
    answerVariantLabel: 'Réponse {{index}} sur {{total}}',
    unreadableRow: 'Ce passage de la conversation ne peut pas être affiché.',
    mutation: {
      changed: 'A modifié',
      undone: 'Modification annulée :',
      document: 'un document',
      version: 'version {{n}}',
    },
    chip: {
      building: 'En préparation',
      failed: 'Échec',
      ready: 'Prêt',
      site: 'Site',
      file: 'Fichier',
      artifact: 'Document',
    },
    question: { answered: 'Réponse : {{answer}}' },
    relaunchQuestion: 'Confier de nouveau cette demande à un agent',
  },
  media: {
    readAloud: 'Lire à voix haute',
    stopReading: 'Arrêter la lecture',
  },
  memory: {
    line: {
      offThread: 'La mémoire est désactivée dans cette conversation.',
      offPerson: 'La mémoire est désactivée.',
      openSettings: 'Réglages de la mémoire',
      used: '{{n:Souvenir utilisé|Souvenirs utilisés}} :',
      kept: 'Retenu pour d’autres conversations :',
      gone: 'un souvenir oublié depuis',
    },
  },
} as const;
