import type { Scenario, Step } from '../../../area/scenario.ts';
import { CHART, CURVE, MODEL, MODEL_GOES_ON, PLAN, READINGS } from './tideModel.ts';

const write = (path: string, text: string): Step => ({
  does: 'use',
  tool: 'write',
  words: `Writes ${path}`,
  with: { path: `tides/${path}`, text },
});

/** Names a file before it is there, and goes on writing in files that somebody may have opened. */
export const writtenFiles: Scenario = {
  name: 'writtenFiles',
  title: 'Writes a plan and code in three languages, file by file',
  steps: [
    {
      does: 'say',
      words:
        'I’ll begin with the plan, in `tides/plan.md`. The model itself will be in `tides/model.py`.',
    },
    write('plan.md', PLAN),
    write('curve.svg', CURVE),
    { does: 'use', tool: 'LS', words: 'Looks at what is there', with: { path: 'tides' } },
    write('model.py', MODEL),
    write('chart.ts', CHART),
    {
      does: 'use',
      tool: 'append',
      words: 'Goes on with the model',
      with: { path: 'tides/model.py', text: MODEL_GOES_ON },
    },
    write('readings.sql', READINGS),
    {
      does: 'use',
      tool: 'edit',
      words: 'Ticks what is done',
      with: {
        path: 'tides/plan.md',
        edits: [
          { find: '- [ ] Write the model', replace: '- [x] Write the model' },
          { find: '- [ ] Draw the chart', replace: '- [x] Draw the chart' },
        ],
      },
    },
    {
      does: 'say',
      words:
        'The height of the water is worked out in `tides/model.py:9`, and drawn by `tides/chart.ts`. The readings go into `tides/readings.sql`; `tides/plan.md` says what is left.',
    },
  ],
};
