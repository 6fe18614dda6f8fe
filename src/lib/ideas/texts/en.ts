import { translationOf } from '@dovrane/ui/languages/translation.ts';
import type french from './fr.ts';

export default translationOf<typeof french>()({
  ideasPage: {
    title: 'Ideas',
    subtitle: 'Small next steps, done with one click.',
    empty: 'No ideas right now. They come from what you read and revise.',
  },
  ideas: {
    head: 'What next?',
    all: 'All ideas',
    failed: 'The ideas couldn’t be loaded.',
    later: 'Later',
    laterFor: 'Later: {{idea}}',
    actFailed: 'That didn’t work. Try again.',
    checkpointTitle: 'Do you really know “{{deck}}”?',
    checkpointLine: 'A short checkpoint, then one every 30 days.',
    checkpointAct: 'Create the checkpoint',
    checkpointDone: 'The checkpoint is ready.',
    nudgeTitle: 'Remind who falls behind in “{{name}}”',
    nudgeLine: 'They hear of it by themselves from then on',
    nudgeAct: 'Turn on',
    goalPlanTitle: 'A plan for “{{title}}”',
    goalPlanLine: 'Your coach suggests what you could follow each week.',
    goalPlanAct: 'Ask for a plan',
    studyDocTitle: 'Remember “{{title}}”',
    studyDocLine: 'You’ve read this document this week. An agent can make cards of it.',
    studyDocAct: 'Make cards',
    studyDocPrompt: 'Make revision cards of “{{title}}”',
  },
});
