import { expect, test } from 'vitest';
import { NETWORK_FAILURE, toChannelResult } from './channelResult.ts';

test('an answer keeps its body and the headers that pages need', () => {
  const headers = { etag: '"1"', 'cache-control': 'no-store' };
  expect(toChannelResult({ res: [1], status: 200, headers })).toEqual({
    ok: true,
    body: [1],
    link: null,
    etag: '"1"',
  });
});

test('a refusal says its status, its reason and what it is about', () => {
  const details = { reason: 'taken', subjects: ['a.ch', 2], status: 409 };
  const err = { kind: 'conflict', message: '', details, retryAfterSeconds: 5 } as const;
  expect(toChannelResult({ err })).toEqual({
    ok: false,
    status: 409,
    reason: 'taken',
    subjects: ['a.ch'],
    retryAfter: 5,
  });
  expect(toChannelResult({ err: { kind: 'network', message: 'offline' } })).toBe(NETWORK_FAILURE);
});
