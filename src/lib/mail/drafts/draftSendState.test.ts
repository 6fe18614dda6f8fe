import { expect, test } from 'vitest';
import { draftSendState, leavingPollDelay } from './draftSendState.ts';

const NOW = Date.parse('2027-01-03T10:00:00Z');
const after = (ms: number) => new Date(NOW + ms).toISOString();

test.each([
  [{ scheduledSendAt: after(10_000) }, null, { kind: 'held', secondsLeft: 10 }],
  [{ scheduledSendAt: after(9_200) }, null, { kind: 'held', secondsLeft: 10 }],
  [{ scheduledSendAt: after(0) }, null, { kind: 'leaving' }],
  // The clock of the device is an hour late.
  [{ scheduledSendAt: after(3_600_000) }, NOW + 4_000, { kind: 'held', secondsLeft: 4 }],
  [{ scheduledSendAt: after(5_000), sentAt: after(1) }, null, { kind: 'sent', at: after(1) }],
  [{ sendFailure: 'refused' }, null, { kind: 'draft', failure: 'refused' }],
  [{ sendFailure: 'bounced', scheduledSendAt: '' }, null, { kind: 'draft', failure: null }],
])('%o with the deadline %s', (payload, deadline, state) => {
  expect(draftSendState(payload, NOW, deadline)).toEqual(state);
});

test('whether a mail has left is looked up for half a minute', () => {
  const counts = [0, 14, 15].map((count) => leavingPollDelay({ kind: 'leaving' }, count));
  expect(counts).toEqual([2_000, 2_000, undefined]);
  expect(leavingPollDelay({ kind: 'held' }, 0)).toBeUndefined();
});
