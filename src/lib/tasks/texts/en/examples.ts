import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from '../fr/examples.ts';

export default translationOf<typeof french>()({
  revisionPreset: {
    title: 'Revise a subject',
    sub: 'An agent prepares something to revise with, at a rhythm that suits it.',
    subject: 'Subject',
    subjectPlaceholder: 'Biology',
    topic: 'Topic',
    topicPlaceholder: 'Photosynthesis',
    topicPart: ', above all {{topic}}',
    level: 'Level',
    level_beginner: 'beginner',
    level_intermediate: 'intermediate',
    level_advanced: 'advanced',
    format: 'In what form',
    format_cards: 'Cards',
    format_quiz: 'Questions',
    format_summary: 'Summary',
    name: 'Revise: {{subject}}',
    objective_cards:
      'Make revision cards on {{subject}}{{topic}} (level: {{level}}), other ones than those I have.',
    objective_quiz:
      'Ask me five questions on {{subject}}{{topic}} (level: {{level}}), with the answers at the end.',
    objective_summary:
      'Sum up on one page what there is to know about {{subject}}{{topic}} (level: {{level}}).',
    open: 'Prepare the task',
  },
  scheduler: {
    rhythmMorning: 'In the morning',
    rhythmMorningLead: 'To begin the day with a clear view.',
    rhythmWeekly: 'Every week',
    rhythmWeeklyLead: 'To know where you stand.',
    rhythmMonthly: 'Every month',
    rhythmMonthlyLead: 'To step back, and to tidy up.',
    rhythmOffbeat: 'Off the beat',
    rhythmOffbeatLead: 'When nobody else thinks of it.',
    rhythmWatches: 'Watches',
    rhythmWatchesLead: 'They say nothing while nothing changes.',
    watchBadge: 'Watch',
    seedMineTag: 'Your project',
    blankLead: 'Something else in mind?',
    blankStart: 'Start from nothing',
  },
});
