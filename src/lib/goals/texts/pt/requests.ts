export default {
  personalGoals: {
    planRequest: 'Faz-me um plano para o meu objetivo «{{title}}» ({{id}}).',
    replanRequest: 'Revê o plano do meu objetivo «{{title}}» ({{id}}) e propõe-me outro plano.',
    planFallback: 'Ajuda-me a planear o meu objetivo «{{title}}».',
    planFallbackDetail:
      'Ajuda-me a planear o meu objetivo «{{title}}». É isto que digo dele: {{detail}}',
    planFallbackDeadline:
      'Ajuda-me a planear o meu objetivo «{{title}}». Gostaria de o alcançar até {{deadline}}.',
    planFallbackDetailDeadline:
      'Ajuda-me a planear o meu objetivo «{{title}}». Gostaria de o alcançar até {{deadline}}. É isto que digo dele: {{detail}}',
    review: { taskName: 'Balanço da semana: {{title}}' },
  },
} as const;
