import { expect, it } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { isHiddenRow } from '../../askRow.ts';
import { storedRows } from '../../storedRows.ts';
import { testContext } from '../../testContext.ts';

const event = (eventType: string, payload: object): RunEvent => ({
  eventType,
  payload: { interruptId: 'i', ...payload },
  runId: 'r',
  createdAt: '2030-01-01T10:00:00Z',
});
const asks = (type: string) => event('interrupt.requested', { payload: { type } });
const answered = event('interrupt.resolved', { response: { approved: true } });

it('keeps what was asked in the conversation, from the answer on', () => {
  const rowOf = (...events: RunEvent[]) =>
    storedRows({ messages: [], events }, testContext).get('decision:i');
  const open = rowOf(asks('plan_proposal'));
  expect(open && isHiddenRow(open)).toBe(true);
  const decided = rowOf(asks('plan_proposal'), answered);
  expect(decided).toMatchObject({
    asked: { type: 'plan_proposal' },
    response: { approved: true },
  });
  expect(decided && isHiddenRow(decided)).toBe(false);
  // Its answers stand with the call that asked.
  expect(rowOf(asks('clarification'), answered)).toBeUndefined();
});
