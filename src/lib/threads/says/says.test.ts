import { describe, expect, it } from 'vitest';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import {
  clientSayId,
  deliveredSay,
  mergePendingSays,
  readSayOf,
  type PendingSay,
} from './pendingSays.ts';
import { sayRefusal } from './sayRefusal.ts';

const stored = (
  messageId: string,
  second: number,
  readAt: string | null = null,
): ThreadMessage => ({
  messageId,
  role: 'user',
  content: messageId,
  createdAt: new Date(second * 1000).toISOString(),
  said: { runId: 'r', readAt },
});
const local = (messageId: string, second: number, more: Partial<PendingSay> = {}): PendingSay => ({
  messageId,
  runId: 'r',
  content: messageId,
  sentAt: second * 1000,
  ...more,
});

describe('words that an agent has not read', () => {
  it.each<{ name: string; messages: ThreadMessage[]; says: PendingSay[]; left: unknown[] }>([
    {
      name: 'are those stored and those on their way, the oldest first',
      messages: [stored('b', 2), { ...stored('question', 1), said: undefined }],
      says: [local('client:c', 3), local('a', 1), local('d', 2)],
      left: [{ messageId: 'a' }, { messageId: 'b' }, { messageId: 'd' }, { messageId: 'client:c' }],
    },
    {
      name: 'go once they are read',
      messages: [stored('a', 1, '2030-01-01T00:00:00Z')],
      says: [local('a', 1)],
      left: [],
    },
    {
      name: 'stand there once when they were stored before the answer came',
      messages: [stored('a', 1)],
      says: [local(clientSayId('a'), 1, { sending: true })],
      left: [local('a', 1)],
    },
    {
      name: 'stay marked while they are taken back',
      messages: [stored('a', 1)],
      says: [local('a', 1, { withdrawing: true })],
      left: [{ messageId: 'a', withdrawing: true }],
    },
  ])('$name', ({ messages, says, left }) => {
    expect(mergePendingSays(messages, says)).toMatchObject(left);
    expect(mergePendingSays(messages, says)).toHaveLength(left.length);
  });

  it('come from the answer to a say, and leave with the event that tells of their reading', () => {
    const message = stored('a', 1);
    const read = stored('a', 1, '2030-01-01T00:00:00Z');
    expect(deliveredSay({ delivered: true, message })).toEqual(local('a', 1));
    expect(deliveredSay({ delivered: true, message: read })).toBeNull();
    expect(deliveredSay({ delivered: false, reason: 'stopping' })).toBeNull();
    expect(readSayOf({ eventType: 'say.read', payload: { message: read } })).toEqual(read);
    expect(readSayOf({ eventType: 'say.read', payload: { message: {} } })).toBeNull();
  });
});

it.each([
  ['network', { kind: 'start' }],
  ['unauthorized', { kind: 'keep', noticeKey: null }],
  ['gone', { kind: 'keep', noticeKey: 'chat.notice.sayRefused' }],
  ['rate_limited', { kind: 'keep', noticeKey: 'chat.notice.sayRefused' }],
  ['server', { kind: 'keep', noticeKey: 'chat.notice.sayServerError' }],
])('words refused with %s: %o', (kind, outcome) => {
  expect(sayRefusal({ kind })).toEqual(outcome);
});
