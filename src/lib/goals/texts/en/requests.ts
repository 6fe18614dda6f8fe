export default {
  personalGoals: {
    planRequest: 'Make a plan for my goal “{{title}}” ({{id}}).',
    replanRequest:
      'Look at the plan for my goal “{{title}}” ({{id}}) again and propose another plan.',
    planFallback: 'Help me plan my goal “{{title}}”.',
    planFallbackDetail: 'Help me plan my goal “{{title}}”. This is what I say of it: {{detail}}',
    planFallbackDeadline:
      'Help me plan my goal “{{title}}”. I would like to reach it by {{deadline}}.',
    planFallbackDetailDeadline:
      'Help me plan my goal “{{title}}”. I would like to reach it by {{deadline}}. This is what I say of it: {{detail}}',
    review: { taskName: 'Weekly review: {{title}}' },
  },
} as const;
