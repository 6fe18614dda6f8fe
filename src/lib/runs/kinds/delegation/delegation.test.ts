import { expect, it } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { storedRows } from '../../storedRows.ts';
import { testContext } from '../../testContext.ts';

const event = (eventType: string, payload: object): RunEvent => ({
  eventType,
  payload: { taskId: 'a', ...payload },
  runId: 'run',
  createdAt: '2030-01-01T10:00:00Z',
});

it('follows the agents of a run until the last one has ended', () => {
  const finding = { kind: 'finding', messageId: 'm', claim: 'It floods' };
  const events = [
    event('agent.message_sent', { taskId: 'unknown', kind: 'progress', note: 'Reads' }),
    event('task.launched', { stepId: 's', agentType: 'reader', title: 'Tides' }),
    event('agent.message_sent', finding),
    event('agent.message_sent', { ...finding, claim: 'It floods twice a day' }),
    event('agent.message_sent', { kind: 'progress', note: 'Compares' }),
  ];
  const rowOf = (told: RunEvent[]) =>
    storedRows({ messages: [], events: told }, testContext).get('deleg:run');
  const child = { id: 'a', title: 'Tides', findings: [{ claim: 'It floods twice a day' }] };
  expect(rowOf(events)).toMatchObject({
    parentStepId: 's',
    parentLive: true,
    children: [{ ...child, status: 'in_progress', progress: 'Compares' }],
  });
  expect(rowOf([...events, event('task.notification_ready', {})])).toMatchObject({
    parentLive: false,
    children: [{ ...child, status: 'completed' }],
  });
});
