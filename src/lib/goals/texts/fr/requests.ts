/** What people say to their coach. */
export default {
  personalGoals: {
    planRequest: 'Fais-moi un plan pour mon objectif « {{title}} » ({{id}}).',
    replanRequest:
      'Revois le plan de mon objectif « {{title}} » ({{id}}) et propose-moi un autre plan.',
    planFallback: 'Aide-moi à planifier mon objectif « {{title}} ».',
    planFallbackDetail:
      'Aide-moi à planifier mon objectif « {{title}} ». Voici ce que j’en dis : {{detail}}',
    planFallbackDeadline:
      'Aide-moi à planifier mon objectif « {{title}} ». J’aimerais l’atteindre d’ici au {{deadline}}.',
    planFallbackDetailDeadline:
      'Aide-moi à planifier mon objectif « {{title}} ». J’aimerais l’atteindre d’ici au {{deadline}}. Voici ce que j’en dis : {{detail}}',
    review: { taskName: 'Bilan de la semaine : {{title}}' },
  },
} as const;
