import { expect, it } from 'vitest';
import { agentNotificationOf } from './notificationKind.ts';

it('reads what an agent says when it ends, and nothing else', () => {
  const metadata = { kind: 'agent_notification', agentJobId: 'j', attempt: 1, continued: 'yes' };
  expect(agentNotificationOf('system', metadata, ' Done. ')).toEqual({
    agentJobId: 'j',
    status: 'completed',
    summary: 'Done.',
  });
  const again = { ...metadata, status: 'failed', attempt: 3, continued: true };
  expect(agentNotificationOf('system', again, '')).toMatchObject({
    status: 'failed',
    attempt: 3,
    continued: true,
  });
  expect(agentNotificationOf('user', metadata, '')).toBeUndefined();
  expect(agentNotificationOf('system', { ...metadata, agentJobId: '' }, '')).toBeUndefined();
});
