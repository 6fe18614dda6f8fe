/** Tasks to begin with. */
export default {
  revisionPreset: {
    title: 'Réviser un sujet',
    sub: 'Un agent vous prépare de quoi réviser, au rythme qui convient.',
    subject: 'Matière',
    subjectPlaceholder: 'Biologie',
    topic: 'Thème',
    topicPlaceholder: 'La photosynthèse',
    topicPart: ', surtout {{topic}}',
    level: 'Niveau',
    level_beginner: 'débutant',
    level_intermediate: 'intermédiaire',
    level_advanced: 'avancé',
    format: 'Sous quelle forme',
    format_cards: 'Cartes',
    format_quiz: 'Questions',
    format_summary: 'Résumé',
    name: 'Réviser : {{subject}}',
    objective_cards:
      'Faites des cartes de révision sur {{subject}}{{topic}} (niveau {{level}}), différentes de celles que j’ai déjà.',
    objective_quiz:
      'Posez-moi cinq questions sur {{subject}}{{topic}} (niveau {{level}}), avec les réponses à la fin.',
    objective_summary:
      'Résumez sur une page ce qu’il faut savoir sur {{subject}}{{topic}} (niveau {{level}}).',
    open: 'Préparer la tâche',
  },
  scheduler: {
    rhythmMorning: 'Le matin',
    rhythmMorningLead: 'Pour commencer la journée au clair.',
    rhythmWeekly: 'Chaque semaine',
    rhythmWeeklyLead: 'Pour savoir où vous en êtes.',
    rhythmMonthly: 'Chaque mois',
    rhythmMonthlyLead: 'Pour prendre du recul, et faire de l’ordre.',
    rhythmOffbeat: 'À contretemps',
    rhythmOffbeatLead: 'Quand personne d’autre n’y pense.',
    rhythmWatches: 'Veilles',
    rhythmWatchesLead: 'Elles ne disent rien tant que rien ne change.',
    watchBadge: 'Veille',
    seedMineTag: 'Votre projet',
    blankLead: 'Autre chose en tête ?',
    blankStart: 'Partir de rien',
  },
} as const;
