import * as v from 'valibot';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { profileSettingsFromSync } from '#lib/bridge/channels/profileSchema.ts';
import type { RunningService } from '../startService.ts';
import { signIn, startTestService, type Person } from '../testService.ts';

let service: RunningService;
let ada: Person;
beforeAll(async () => {
  service = await startTestService();
});
afterAll(() => service.stop());

let visitors = 0;
beforeEach(async () => {
  visitors += 1;
  ada = await signIn(service, `ada.lovelace@${visitors}.example.org`);
});

const pushed = v.object({
  results: v.object({ user_settings: v.object({ upserts: v.array(v.unknown()) }) }),
});

async function push(...changes: [key: string, value: string, baseRev: number][]) {
  const upserts = changes.map(([key, value, baseRev]) => ({
    namespace: 'profile',
    key,
    value,
    baseRev,
    originDeviceId: 'web',
  }));
  const answer = await ada.json('POST', '/v1/sync/push', {
    deviceId: 'web',
    changes: { user_settings: { upserts } },
  });
  return v.parse(pushed, answer).results.user_settings.upserts;
}

const profile = async () => profileSettingsFromSync(await ada.json('GET', '/v1/profile'));

test('takes each key on its own: others changed one, another is not valid', async () => {
  const before = service.service.events.position();
  expect(await push(['defaultModel', 'dovrane-max', 0], ['location', 'Bern', 0])).toEqual([
    { status: 'applied', rev: 1 },
    { status: 'applied', rev: 1 },
  ]);
  expect(
    await push(
      ['defaultModel', 'dovrane-nano', 0],
      ['location', 'Basel', 1],
      ['maxConcurrentAgents', '0', 0],
      ['password', 'x', 0],
      ['location', 'Basel', 1],
    ),
  ).toEqual([
    { status: 'conflict' },
    { status: 'applied', rev: 2 },
    { status: 'refused' },
    { status: 'refused' },
    // Sent again because the answer was lost.
    { status: 'applied', rev: 2 },
  ]);
  expect(await profile()).toMatchObject({
    values: { defaultModel: 'dovrane-max', location: 'Basel' },
    revs: { defaultModel: 1, location: 2 },
  });
  expect(service.service.events.after(ada.accountId, before)).toHaveLength(3);
});

test('calls a person as their address does until they say their name', async () => {
  const session = () => ada.json('GET', '/v1/session');
  expect(await session()).toMatchObject({ user: { firstName: 'Ada', lastName: 'Lovelace' } });
  expect(Object.keys((await profile()).values)).toEqual(['email']);
  await push(['firstName', 'Augusta', 0]);
  expect(await session()).toMatchObject({ user: { firstName: 'Augusta', lastName: '' } });
});

test('of two who change a setting at once, the second is refused, also the first time', async () => {
  const settings = '/v1/memories/settings';
  const { etag } = v.parse(v.object({ etag: v.string() }), await ada.json('GET', settings));
  const save = (enabled: boolean) =>
    ada.send('PUT', settings, { enabled }, { 'if-match': `"${etag}"` });
  expect((await save(false)).status).toBe(200);
  expect((await save(true)).status).toBe(412);
  expect(await ada.json('GET', settings)).toMatchObject({ enabled: false });
});
