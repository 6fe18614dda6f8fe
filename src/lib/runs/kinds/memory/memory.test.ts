import { expect, it } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { storedRows } from '../../storedRows.ts';
import { testContext } from '../../testContext.ts';

let clock = Date.parse('2030-01-01T10:00:00Z');
const event = (eventType: string, payload: object, runId = 'run'): RunEvent => ({
  eventType: `memory.${eventType}`,
  payload: { ...payload },
  runId,
  createdAt: new Date((clock += 1_000)).toISOString(),
});

it('has one row for what a run takes from memory', () => {
  const events = [
    event('startup_recall', { outcome: 'found' }),
    event('recalled', { ids: ['tea', 'tea'] }),
    event('recalled', { ids: ['tea', 'sea'] }),
    event('startup_recall', { outcome: 'disabled', off: 'owl' }, 'without'),
    event('recalled', { ids: ['tea'] }, 'without'),
    event('auto_extracted', { ids: ['sea'] }),
  ];
  expect([...storedRows({ messages: [], events }, testContext).values()]).toMatchObject([
    {
      feedKey: 'memory:memory_run',
      state: 'used',
      used: [
        { key: 'tea', id: 'm1', name: 'Likes tea' },
        { key: 'sea', id: null, name: null },
      ],
    },
    { feedKey: 'memory:memory_without', state: 'off', off: null, used: [] },
    { feedKey: 'memory:memory_kept_run', state: 'kept', used: [{ key: 'sea' }] },
  ]);
});
