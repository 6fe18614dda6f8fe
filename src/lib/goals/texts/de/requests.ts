export default {
  personalGoals: {
    planRequest: 'Mach mir einen Plan für mein Ziel «{{title}}» ({{id}}).',
    replanRequest:
      'Sieh dir den Plan für mein Ziel «{{title}}» ({{id}}) noch einmal an und schlage mir einen anderen Plan vor.',
    planFallback: 'Hilf mir, mein Ziel «{{title}}» zu planen.',
    planFallbackDetail: 'Hilf mir, mein Ziel «{{title}}» zu planen. Das sage ich dazu: {{detail}}',
    planFallbackDeadline:
      'Hilf mir, mein Ziel «{{title}}» zu planen. Ich möchte es bis {{deadline}} erreichen.',
    planFallbackDetailDeadline:
      'Hilf mir, mein Ziel «{{title}}» zu planen. Ich möchte es bis {{deadline}} erreichen. Das sage ich dazu: {{detail}}',
    review: { taskName: 'Wochenrückblick: {{title}}' },
  },
} as const;
