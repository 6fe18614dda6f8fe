export default {
  threadDetails: {
    close: 'Fermer les détails',
    work: 'Travaux',
    files: 'Fichiers',
    empty: 'Il n’y a encore rien à montrer ici.',
    unkept:
      '{{n}} {{n:fichier n’a pas été gardé|fichiers n’ont pas été gardés}} dans cette conversation.',
    tasksUnread: 'Les travaux des agents n’ont pas pu être lus.',
    filesUnread: 'Les fichiers n’ont pas pu être lus.',
    state: {
      running: 'En cours',
      queued: 'En attente',
      done: 'Terminé',
      failed: 'Échoué',
      stopped: 'Arrêté',
    },
    ended: {
      done: '{{n}} {{n:terminé|terminés}}',
      failed: '{{n}} {{n:échoué|échoués}}',
      stopped: '{{n}} {{n:arrêté|arrêtés}}',
    },
    watch: 'Voir ce que fait {{name}}',
    stop: 'Arrêter',
    stopNow: 'Arrêter ce travail',
    stopping: 'Arrêt en cours',
    exitCode: 'La commande s’est terminée avec le code {{n}}.',
    find: 'Trouver un fichier',
    clear: 'Effacer la recherche',
    none: 'Aucun fichier ne porte ce nom.',
    more: 'Afficher plus de fichiers',
  },
} as const;
