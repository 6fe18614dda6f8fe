/** Small next steps. */
export default {
  ideasPage: {
    title: 'Idées',
    subtitle: 'De petits pas suivants, à faire d’un clic.',
    empty: 'Pas d’idée pour l’instant. Elles viennent de ce que vous lisez et révisez.',
  },
  ideas: {
    head: 'Et ensuite ?',
    all: 'Toutes les idées',
    failed: 'Les idées n’ont pas pu être chargées.',
    later: 'Plus tard',
    laterFor: 'Plus tard : {{idea}}',
    actFailed: 'Cela n’a pas fonctionné. Réessayez.',
    checkpointTitle: 'Savez-vous vraiment « {{deck}} » ?',
    checkpointLine: 'Un court contrôle, puis un autre tous les 30 jours.',
    checkpointAct: 'Créer le contrôle',
    checkpointDone: 'Le contrôle est prêt.',
    nudgeTitle: 'Relancer les retardataires de « {{name}} »',
    nudgeLine: 'Qui prend du retard reçoit un rappel tout seul',
    nudgeAct: 'Activer',
    studyDocTitle: 'Retenir « {{title}} »',
    studyDocLine: 'Vous avez lu ce document cette semaine. Un agent peut en faire des cartes.',
    studyDocAct: 'Faire des cartes',
    studyDocPrompt: 'Faites des cartes de révision à partir de « {{title}} »',
  },
} as const;
