import { describe, expect, it } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { testContext } from '../../testContext.ts';
import { eventRowText } from './eventRowText.ts';
import type { FlowRow } from './flowKind.ts';
import { attachSubSteps, subStepsByStep } from './stepRow.ts';
import { factWithPath, type ShownFact } from './stepWords.ts';

it.each([
  [{ eventType: 'run.started', text: 'Started' }, undefined],
  [{ eventType: 'memory.created', text: null }, undefined],
  [{ eventType: 'plan.approved', text: 'The *plan*  holds' }, { placed: null }],
  [
    { eventType: 'run.failed', category: 'error', payload: { runErrorKind: 'killed' } },
    { text: 'chat.runErrorKind.killed', placed: 'own-row' },
  ],
  [
    { eventType: 'tool.call_failed', category: 'error', payload: { stepId: 's' } },
    { text: 'Failed', placed: { card: 'step:s' } },
  ],
  [{ eventType: 'exception.caught', category: 'error', payload: { recovered: true } }, undefined],
])('tells %j', (given, told) => {
  const about = { category: 'action', text: 'Failed', ...given };
  const text = eventRowText(about, testContext.wording);
  if (told) expect(text).toMatchObject(told);
  else expect(text).toBeUndefined();
});

it('puts the newest parts of a step on its row', () => {
  const event = (eventType: string, payload: object): RunEvent => ({
    eventType,
    payload: { ...payload },
  });
  const parts = (...ids: string[]) => ids.map((id) => ({ id, status: 'done' }));
  const events = [
    event('step.substeps', { stepId: 'a', items: parts('1') }),
    event('step.substeps', { stepId: 'a', items: [...parts('1', '2'), 'broken'] }),
    event('step.substeps', { items: parts('1') }),
  ];
  const about = { kind: 'flow', id: 'a', timestamp: 0, category: 'action', text: '' } as const;
  const rows: FlowRow[] = [{ ...about, stepId: 'a' }, about];
  attachSubSteps(rows, subStepsByStep(events));
  expect(rows.map(({ subSteps }) => subSteps?.length)).toEqual([2, undefined]);
});

describe('the file of a step', () => {
  const sign = { glyph: 'readFile', family: 'lecture', state: 'done' } as const;
  const path = 'notes/plan.md';
  it.each<[said: Partial<ShownFact>, shown: Partial<ShownFact>]>([
    [
      { verb: 'Read', object: `the file ${path}` },
      { verb: 'Read the file', object: path },
    ],
    [
      { verb: 'Read', meta: `${path}, 3 lines` },
      { verb: 'Read', object: path, meta: undefined },
    ],
    [
      { verb: `Read ${path} again`, meta: '3 lines' },
      { verb: 'Read', object: path, meta: 'again 3 lines' },
    ],
    [{ verb: 'Read the plan' }, { verb: 'Read the plan', object: 'plan.md' }],
  ])('is its object, wherever it was named: %j', (said, shown) => {
    expect(factWithPath({ ...sign, verb: '', ...said }, { path })).toMatchObject(shown);
  });
});
