import { expect, it } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { unansweredQuestion } from './unansweredQuestion.ts';

const message = (role: ThreadMessage['role'], runId: string | null, more = {}): ThreadMessage => {
  return { messageId: `${role} ${runId}`, role, runId, content: 'Hello', createdAt: '', ...more };
};
const failed = (runId: string, payload = {}): RunEvent => ({
  eventType: 'run.failed',
  runId,
  payload,
});
const said = { said: { runId: 'r2', readAt: null } };

it.each([
  ['nobody began with it', [message('user', null)], [], 'user null'],
  ['the agent failed', [message('user', 'r2')], [failed('r2')], 'user r2'],
  [
    'words were said into it',
    [message('user', 'r2', said), message('user', 'r2')],
    [failed('r2')],
    'user r2',
  ],
  ['the agent has only begun', [message('user', 'r2')], [failed('r1')], undefined],
  [
    'the agent was stopped in its answer',
    [message('assistant', 'r2'), message('user', 'r2')],
    [{ ...failed('r2'), eventType: 'run.canceled' }],
    'user r2',
  ],
  [
    'the card of the failed agent offers it',
    [message('user', 'r2')],
    [failed('r2', { runErrorKind: 'died_in_acting_call' })],
    undefined,
  ],
  [
    'there is an answer',
    [message('assistant', 'r2'), message('user', 'r2')],
    [{ ...failed('r2'), eventType: 'run.completed' }],
    undefined,
  ],
  ['nothing was asked', [], [], undefined],
])('finds the question that can be asked again: %s', (_, messages, events, found) => {
  expect(unansweredQuestion({ messages, events })?.messageId).toBe(found);
});
