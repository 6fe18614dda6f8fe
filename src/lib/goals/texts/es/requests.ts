export default {
  personalGoals: {
    planRequest: 'Hazme un plan para mi objetivo «{{title}}» ({{id}}).',
    replanRequest: 'Revisa el plan de mi objetivo «{{title}}» ({{id}}) y proponme otro plan.',
    planFallback: 'Ayúdame a planificar mi objetivo «{{title}}».',
    planFallbackDetail:
      'Ayúdame a planificar mi objetivo «{{title}}». Esto es lo que digo de él: {{detail}}',
    planFallbackDeadline:
      'Ayúdame a planificar mi objetivo «{{title}}». Me gustaría alcanzarlo antes del {{deadline}}.',
    planFallbackDetailDeadline:
      'Ayúdame a planificar mi objetivo «{{title}}». Me gustaría alcanzarlo antes del {{deadline}}. Esto es lo que digo de él: {{detail}}',
    review: { taskName: 'Balance de la semana: {{title}}' },
  },
} as const;
