export default {
  personalGoals: {
    planRequest: 'Fammi un piano per il mio obiettivo «{{title}}» ({{id}}).',
    replanRequest:
      'Rivedi il piano del mio obiettivo «{{title}}» ({{id}}) e proponimi un altro piano.',
    planFallback: 'Aiutami a pianificare il mio obiettivo «{{title}}».',
    planFallbackDetail:
      'Aiutami a pianificare il mio obiettivo «{{title}}». Ecco che cosa ne dico: {{detail}}',
    planFallbackDeadline:
      'Aiutami a pianificare il mio obiettivo «{{title}}». Vorrei raggiungerlo entro il {{deadline}}.',
    planFallbackDetailDeadline:
      'Aiutami a pianificare il mio obiettivo «{{title}}». Vorrei raggiungerlo entro il {{deadline}}. Ecco che cosa ne dico: {{detail}}',
    review: { taskName: 'Bilancio della settimana: {{title}}' },
  },
} as const;
