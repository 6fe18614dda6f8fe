export default {
  personalGoals: {
    proposal: {
      title: 'Proposal by the coach',
      titleFor: 'Proposal by the coach for “{{goal}}”',
      changes: 'Proposed changes',
      becomes: 'becomes',
      subject: {
        week: '{{track}}, week of {{date}}',
        item: '{{track}}, {{item}}',
        plan: 'Plan',
      },
      part: {
        km: 'Kilometres',
        sessions: 'Sessions',
        focus: 'Focus',
        due: 'Day',
        how: 'How',
      },
      nothing: 'none',
      more: 'and {{n}} more {{n:change|changes}}',
      replaced: 'The earlier proposal was answered elsewhere. This is the new one.',
      stale: 'The plan has changed since. This proposal no longer fits.',
      accept: 'Accept',
      decline: 'Decline',
      accepted: 'The plan is changed.',
      declined: 'The plan stays as it is.',
      failed: 'Your answer couldn’t be saved. Try again.',
      answeredElsewhere: 'The proposal was already answered elsewhere.',
    },
  },
} as const;
