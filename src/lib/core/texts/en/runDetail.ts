import type { runDetail as french } from '../fr/runDetail.ts';
import { translationOf } from '../dictionary.ts';

export const runDetail = translationOf<typeof french>()({
  runDetail: 'How this answer came about',
  closePanel: 'Close the details',
  plan: 'Plan',
  thought: 'Thought',
  errors: 'Errors',
  result: 'Result',
  noEventYet: 'The agent hasn’t done anything yet.',
  unread: 'The details couldn’t be read.',
  phase: {
    queued: 'Waiting its turn',
    held: 'On hold',
    running: 'In progress',
    suspended: 'Waiting for an answer',
    stopped: 'Stopped',
    completed: 'Finished',
    failed: 'Failed',
  },
});
