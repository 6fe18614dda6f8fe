import { expect, test, vi } from 'vitest';
import type { Bridge } from '#lib/bridge/access/bridge.ts';
import type { ProgramVersion } from '../../records.ts';
import { changeFollowers } from './changeFollowers.ts';
import { offerableVersion } from './offerableVersion.ts';

const version = (number: number, status: ProgramVersion['status'] = 'published') => ({
  id: `v${number}`,
  number,
  status,
  publishedAt: null,
});

test.each([
  [[version(1), version(2), version(4), version(3), version(5, 'draft')], 2, 4],
  [[version(1), version(2), version(3, 'draft')], 2, undefined],
])('a session is offered the newest published version', (versions, current, offered) => {
  expect(offerableVersion(versions, current)?.number).toBe(offered);
});

const session = (etag: string, ...userIds: string[]) => ({
  id: 's',
  etag,
  followers: userIds.map((userId) => ({ userId, name: userId })),
});

/** A service whose session somebody changes before each of the first refused writes. */
function serviceWith(refusals: number, kind = 'precondition_failed') {
  const sent: unknown[] = [];
  const invoke = vi.fn(async (channel: string, payload: object) => {
    if (channel === 'programSessions:get') return session(`e${sent.length}`, 'ada', 'eve');
    sent.push(payload);
    if (sent.length <= refusals) throw Object.assign(new Error(kind), { kind });
    return {};
  });
  return { sent, bridge: { invoke } as unknown as Bridge };
}

test('who is added joins the followers whom another tab has chosen meanwhile', async () => {
  const { sent, bridge } = serviceWith(1);
  await changeFollowers(bridge, session('e0', 'ada', 'bob'), (ids) => [...ids, 'kim']);
  expect(sent).toEqual([
    { sessionId: 's', userIds: ['ada', 'bob', 'kim'], etag: 'e0' },
    { sessionId: 's', userIds: ['ada', 'eve', 'kim'], etag: 'e1' },
  ]);
});

test.each([
  ['precondition_failed', 4],
  ['forbidden', 1],
])('followers that cannot be saved fail: %s', async (kind, times) => {
  const { sent, bridge } = serviceWith(99, kind);
  await expect(changeFollowers(bridge, session('e0'), (ids) => ids)).rejects.toThrow(kind);
  expect(sent).toHaveLength(times);
});
