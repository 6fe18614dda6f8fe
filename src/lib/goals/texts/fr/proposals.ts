/** What the coach would change of a plan. */
export default {
  personalGoals: {
    proposal: {
      title: 'Proposition du coach',
      titleFor: 'Proposition du coach pour « {{goal}} »',
      changes: 'Changements proposés',
      becomes: 'devient',
      subject: {
        week: '{{track}}, semaine du {{date}}',
        item: '{{track}}, {{item}}',
        plan: 'Plan',
      },
      part: {
        km: 'Kilomètres',
        sessions: 'Séances',
        focus: 'Accent',
        due: 'Jour',
        how: 'Comment',
      },
      nothing: 'rien',
      more: 'et {{n}} {{n:autre changement|autres changements}}',
      replaced: 'L’ancienne proposition a reçu une réponse ailleurs. Voici la nouvelle.',
      stale: 'Le plan a changé depuis. Cette proposition ne va plus.',
      accept: 'Accepter',
      decline: 'Refuser',
      accepted: 'Le plan est changé.',
      declined: 'Le plan reste comme il est.',
      failed: 'Votre réponse n’a pas pu être enregistrée. Réessayez.',
      answeredElsewhere: 'La proposition a déjà reçu une réponse ailleurs.',
    },
  },
} as const;
