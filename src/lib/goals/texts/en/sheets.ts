export default {
  personalGoals: {
    tracks: {
      logTitle: {
        train: 'Log a session: {{name}}',
        habit: 'Log: {{name}}',
        measure: 'Log a reading: {{name}}',
        milestones: 'Step reached: {{name}}',
        repertoire: 'Log a practice: {{name}}',
      },
      sheet: {
        day: 'Day',
        dayMissing: 'Choose a day.',
        note: 'Note',
        failedAny: 'This couldn’t be saved. Try again.',
        save: 'Save',
      },
      habit: {
        sheet: { count: 'How many times', countBad: 'Write a whole number from 1 on.' },
      },
      measure: {
        sheet: {
          value: 'Value ({{unit}})',
          valueBad: 'This is not a number.',
          value2Missing: 'The second value is missing.',
          first: 'This is your first reading.',
          change: '{{delta}} since last time',
          same: 'Same as last time',
          better: 'the right way',
          worse: 'the other way',
        },
      },
      milestones: { sheet: { noneLeft: 'All steps are reached.', step: 'Step' } },
      repertoire: {
        sheet: {
          noPieces: 'There is nothing to practise yet.',
          piece: 'Piece',
          outcome: 'How did it go?',
          ok: 'Went well',
          failed: 'Not yet',
        },
      },
      train: {
        sheet: {
          type: 'Session',
          anyType: 'No type',
          km: 'Kilometres',
          kmBad: 'Write the kilometres as a number up to 1000.',
          duration: 'Duration',
          durationHint: 'Minutes, or hours and minutes like 1:05',
          durationBad: 'Write the duration like 45 or 1:05.',
          missing: 'Log the kilometres or the duration.',
          effort: 'Effort',
          effortHint: 'From 1, very easy, to 10, all out',
          effortBad: 'The effort goes from 1 to 10.',
        },
      },
    },
  },
} as const;
