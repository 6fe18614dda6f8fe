import type { Scenario } from '../../../area/scenario.ts';
import { now, tell } from './staging.ts';

const NOTES = 'findings.md';

/** Works, and has no answer when its time is over; the runtime says so in its place. */
export const unfinished: Scenario = {
  name: 'unfinished',
  title: 'An agent that ends without an answer',
  steps: [
    tell('run.phase_changed', { phase: 'researching' }),
    {
      does: 'use',
      tool: 'write',
      words: 'Findings',
      with: { path: NOTES, text: '- high water comes later each day\n- the moon is behind it\n' },
    },
    {
      does: 'note',
      words: '<!-- DOVRANE:RUNTIME_APOLOGY -->',
      metadata: {
        kind: 'runtime_apology',
        cause: 'time_limit',
        gathered: 2,
        files: [NOTES],
        startedAt: now,
      },
    },
  ],
};
