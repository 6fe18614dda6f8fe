import { textIn } from '#lib/core/texts/lookup.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { expect, it } from 'vitest';
import { newRunState, type RunState, type StepProgress } from './runState.ts';
import { runStatusLine } from './runStatusLine.ts';

await speak('en');

const NOW = 1_000_000;
const ago = (seconds: number) => NOW - seconds * 1000;

function lineOf(state: Partial<RunState>, step?: StepProgress, running = true) {
  const line = runStatusLine(
    {
      ...newRunState('r'),
      startedAt: ago(200),
      ...(step && {
        stepOrder: ['old', 'now'],
        steps: new Map([
          ['old', { done: true }],
          ['now', step],
        ]),
      }),
      ...state,
    },
    running,
    {
      t: (key, ...params) => textIn('en', key, ...params),
      locale: 'en',
      agentName: 'Ada',
      now: NOW,
    },
  );
  return line && [line.label, line.detail?.replaceAll('\u00A0', ' ')].join(' | ');
}

const input = {
  tool: 'write_file',
  path: 'notes/tides.md',
  since: ago(8),
  seenAt: ago(1),
  open: true,
};
const stalled = { stepId: 'now', tool: 'bash', budgetMs: 1, elapsedMs: 1, seenAt: ago(3) };

it.each<[string, Partial<RunState>, StepProgress | undefined, string]>([
  ['waits for a place', { queuedSince: ago(10) }, { toolInput: input }, 'Waiting its turn | 10 s'],
  ['waits long', { queuedSince: ago(75) }, undefined, 'Still waiting its turn | 1 min 15 s'],
  ['sums up', {}, { titleKind: 'compaction' }, 'Summarising the conversation | 3 min 20 s'],
  [
    'answers',
    { streamSegments: [{ stepId: null, kind: 'text', streaming: true }] },
    { toolInput: input },
    'Writing the answer | 3 min 20 s',
  ],
  [
    'hands a text to a tool',
    {},
    { toolInput: { ...input, lines: 12 } },
    'Writing the file tides.md | 12 lines · 8 s',
  ],
  [
    'waits for a slow tool',
    {},
    { toolInput: { ...input, seenAt: ago(4) }, stalled },
    'Running the command | slower than expected · 3 s',
  ],
  [
    'works after it was handed its text',
    {},
    { toolName: 'write_file', toolInput: { ...input, open: false, seenAt: ago(11) } },
    'At work | 3 min 20 s',
  ],
  [
    'is in a phase of a skill',
    {},
    {
      skillPhase: {
        phase: 'reading',
        done: 3,
        total: 10,
        unit: 'pages',
        host: 'a.org',
        since: ago(5),
      },
    },
    'Reading the sources | 3 / 10 pages · 5 s · a.org',
  ],
  ['thinks in a step', {}, { titleKind: 'thinking' }, 'Thinking | 3 min 20 s'],
  ['thinks between steps', {}, undefined, 'Ada is thinking | 3 min 20 s'],
  ['gets ready', { phase: 'preparing', startedAt: undefined }, undefined, 'Getting ready | '],
])('tells of an agent that %s', (_, state, step, line) => {
  expect(lineOf(state, step)).toBe(line);
});

it('says nothing where nothing runs', () => {
  expect(lineOf({}, undefined, false)).toBeUndefined();
});
