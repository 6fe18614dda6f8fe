import type { Scenario } from '../../../area/scenario.ts';
import { CLOSING, now, tell } from './staging.ts';

const COMPACTION = { titleKind: 'compaction', startedAt: now };

/** What an agent takes from the person's memory, and what it does there. */
export const memory: Scenario = {
  name: 'memory',
  title: 'Everything about memory',
  steps: [
    tell('memory.startup_recall', { outcome: 'recalled' }),
    tell('memory.recalled', { ids: ['short-sentences', 'class-of-12'] }),
    tell('memory.hydrate_set_aside', { count: 1 }),
    tell('memory.created', { key: 'likes-tables' }, 'Remembers something'),
    tell('memory.updated', { key: 'class-of-12' }, 'Corrects what it remembered'),
    tell('memory.removed', { key: 'short-sentences' }, 'Forgets something'),
    tell('memory.project_cascade_deleted', { count: 2 }),
    tell('memory.auto_extracted', { ids: ['likes-tables'] }),
    tell('memory.extraction_complete', { count: 1 }),
    tell('step.update', { ...COMPACTION, stepId: '{{run}}-fold', status: 'running' }, 'Summarises'),
    tell('memory.fold_completed', { before: 82_000, after: 14_000 }),
    tell('memory.compaction_completed', { tokensFreed: 68_000 }),
    tell(
      'step.update',
      {
        ...COMPACTION,
        stepId: '{{run}}-fold',
        status: 'done',
        tokensFreed: 68_000,
        fold: { before: 82_000, after: 14_000 },
        completedAt: now,
      },
      'Summarised',
    ),
    tell('memory.compaction_failed', { stepId: '{{run}}-fold', recovered: true }, 'Not summarised'),
    { does: 'say', words: CLOSING },
  ],
};

export const memoryOff: Scenario = {
  name: 'memoryOff',
  title: 'Works without memory',
  steps: [
    tell('memory.startup_recall', { outcome: 'disabled', off: 'person' }),
    { does: 'say', words: CLOSING },
  ],
};
