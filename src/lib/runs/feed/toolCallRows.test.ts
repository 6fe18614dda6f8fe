/*
 * Checks which rows stored tool calls give, how their ids are chosen, and how a list that was cut
 * off is told from an answer that merely looks like one. The expected sentences are English, so
 * the language is set before the tests run.
 */
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { beforeAll, expect, it } from 'vitest';
import { testContext } from '../testContext.ts';
import { toolCallRows } from './toolCallRows.ts';

beforeAll(() => speak('en'));

const rowsOf = (content: string, more: Partial<ThreadMessage> = {}) => {
  const message = { messageId: 'm', role: 'assistant', createdAt: '2030-01-01T10:00:00Z' } as const;
  return toolCallRows({ ...message, content, ...more }, testContext);
};
const call = (name: string, args: string, id?: string) => ({
  id,
  function: { name, arguments: args },
});

it('makes rows of stored calls, each known by its step or by its call', () => {
  const calls = [
    call('bash', '{"command":"npm test"}', 'c1'),
    call('web_search', '{"query":"tides"}', 'c2'),
    call('read_thread', 'no JSON'),
    call('Agent', '{}', 'c4'),
  ];
  // Node ids match calls by place. The second call has none and takes `m_c2` from message and
  // call; the third has no call id either and takes its place, `m_2`.
  const metadata = { nodeIds: ['n1', null, null, 'n4'] };
  expect(rowsOf(JSON.stringify(calls), { metadata })).toMatchObject([
    { kind: 'shellop', id: 'n1', command: 'npm test' },
    { kind: 'flow', id: 'm_c2', text: 'Searched the web · “tides”', toolArgs: { query: 'tides' } },
    { kind: 'flow', id: 'm_2', text: 'Read the conversation' },
    { kind: 'agentlaunch', id: 'n4' },
  ]);
  const nameless = rowsOf(JSON.stringify([call('whoami', '{}')]), { messageId: '' });
  expect(nameless).toMatchObject([{ id: 'mu_0' }]);
});

// An empty list means calls with nothing to show, while undefined means that the message is no
// list of calls and must be read as an answer.
it.each([
  ['calls that were cut off', '[{"id":"c1","type":"function","function":{"name":"bash","argum', []],
  ['calls that were cut off early', '[{"id":"c1","ty', []],
  ['calls without their names', '[{"id":"c1","function":{"na', []],
  ['an answer that is a list', '[{"id":1},{"id":2}]', undefined],
  ['an answer that begins like one', '[{"id":1}, and so on', undefined],
])('takes %s for what they are', (_, content, rows) => {
  expect(rowsOf(content)).toEqual(rows);
});
