/*
 * Runs the settings stores through the web bridge and its client, over a fake service that keeps
 * rows with revisions in memory. A test plays another device by writing to rows directly. It then
 * either sends a change, which take accepts or refuses by its base revision, or dispatches a live
 * event that makes the store read again. initConfigStore has to run first, because it reads the
 * profile and sets up the listening.
 */
import { get } from 'svelte/store';
import { beforeEach, expect, test, vi } from 'vitest';
import { getProfile } from '../account/accountStores.ts';
import { setWebApiClient } from '../api/appClient.ts';
import { createTokenStore } from '../api/tokenStore.ts';
import { WebApiClient } from '../api/webApiClient.ts';
import type { SettingsUpsert } from '../channels/profileSchema.ts';
import { dispatchLive } from '../live/hub.ts';
import { createWebBridge } from '../web/webBridge.ts';
import {
  appConfig,
  initConfigStore,
  updateConfig,
  updateProfile,
  userProfile,
} from './configStore.ts';
import { setCurrentProfileSettings } from './profileSettings.ts';

/** The service's rows, as other devices change them too. */
let rows: Map<string, { value: string; rev: number }>;
let sent: SettingsUpsert[];
/**
 * While this promise is pending, profile answers are held back; undefined lets them go at once.
 */
let reading: Promise<void> | undefined;

beforeEach(() => {
  localStorage.clear();
  rows = new Map([['firstName', { value: 'Ada', rev: 1 }]]);
  sent = [];
  reading = undefined;
  // The known revisions live in a module and outlast a test. Left in place, a higher revision from
  // the test before would win over the fresh rows in renewProfileSettings.
  setCurrentProfileSettings({ values: {}, revs: {} });
  const tokens = createTokenStore();
  const client = new WebApiClient(
    () => '',
    tokens,
    async (path, init) => {
      if (path === '/v1/session') {
        const [userId, email, firstName] = ['u1', 'ada@example.org', rows.get('firstName')?.value];
        const user = { userId, email, firstName, lastName: '' };
        return Response.json({ user, availableMemberships: [], livePosition: null });
      }
      if (path === '/v1/profile') {
        // The answer is put together before the wait, so a held answer shows the rows as they were
        // when the request came in.
        const answer = [...rows].map(([key, row]) => ({ namespace: 'profile', key, ...row }));
        await reading;
        return Response.json({ domains: { user_settings: { rows: answer } } });
      }
      const { changes } = JSON.parse(String(init?.body));
      return Response.json({
        results: { user_settings: { upserts: changes.user_settings.upserts.map(take) } },
      });
    },
  );
  setWebApiClient(client);
  window.dovrane = createWebBridge(client, tokens, 0, () => null);
});

function take(upsert: SettingsUpsert) {
  sent.push(upsert);
  // A key without a row counts as revision 0, so its first write needs base revision 0 and is
  // stored as revision 1.
  const rev = rows.get(upsert.key)?.rev ?? 0;
  if (rev !== upsert.baseRev) return { status: 'conflict' };
  rows.set(upsert.key, { value: upsert.value, rev: rev + 1 });
  return { status: 'applied', rev: rev + 1 };
}

test('what another device changed meanwhile is shown, not overwritten; the next write counts', async () => {
  await initConfigStore();
  rows.set('location', { value: 'Basel', rev: 5 });
  // The keys are settled one by one: displayName is stored, while location goes out with base 0
  // against revision 5 and is refused. The refusal reads the profile again, so the next write goes
  // out with base 5 and becomes 6.
  await expect(updateProfile({ location: 'Bern', displayName: 'Countess' })).rejects.toThrow(
    'profile:set: location conflict',
  );
  expect(get(userProfile)).toMatchObject({ location: 'Basel', displayName: 'Countess' });
  await updateProfile({ location: 'Bern' });
  expect(rows.get('location')).toEqual({ value: 'Bern', rev: 6 });
});

test('follows changes of other devices, and an answer from before a change undoes nothing', async () => {
  await initConfigStore();
  rows.set('location', { value: 'Basel', rev: 1 });
  dispatchLive({ type: 'settings.changed', about: 'profile' });
  await vi.waitFor(() => expect(get(userProfile).location).toBe('Basel'));

  let answer = () => {};
  reading = new Promise((resolve) => (answer = resolve));
  dispatchLive({ type: 'settings.changed', about: 'profile' });
  await updateProfile({ location: 'Bern' });
  answer();
  await updateProfile({ displayName: 'Countess' });
  // Bern was stored as revision 2. Had the held answer put back revision 1, this write would go
  // out with base 1 and be refused instead of becoming 3.
  await updateProfile({ location: 'Biel' });
  expect(rows.get('location')).toEqual({ value: 'Biel', rev: 3 });
  expect(get(userProfile).location).toBe('Biel');
});

test('the frame calls the person by the name that they have given themselves since', async () => {
  await initConfigStore();
  rows.set('firstName', { value: 'Grace', rev: 2 });
  dispatchLive({ type: 'settings.changed', about: 'profile' });
  await vi.waitFor(() => expect(getProfile()?.firstName).toBe('Grace'));
});

test('sends only what changed', async () => {
  await initConfigStore();
  await updateProfile({ firstName: 'Ada', lastName: undefined, location: '' });
  expect(sent).toEqual([]);
});

test('moves what older clients kept on the device into an empty profile', async () => {
  // The number 6 moves to the profile as the text "6", and the unknown model is left behind. The
  // unsupported locale falls back to "system" in appConfig.
  const old = { maxConcurrentAgents: 6, defaultModel: 'unknown', theme: 'dark', locale: 'xx' };
  localStorage.setItem('dovrane.web.config', JSON.stringify(old));
  await initConfigStore();
  expect(rows.get('maxConcurrentAgents')).toEqual({ value: '6', rev: 1 });
  expect(rows.has('defaultModel')).toBe(false);
  expect(get(appConfig)).toEqual({ theme: 'dark', locale: 'system', dataDir: '' });
  await updateConfig({ theme: 'light' });
  expect(get(appConfig).theme).toBe('light');
});

test('gives a profile without a time zone the one of the device', async () => {
  await initConfigStore();
  // A zone is suggested only to a profile with both a first name and an e-mail address, and the
  // address has no row yet.
  expect(rows.has('timezone')).toBe(false);
  rows.set('email', { value: 'ada@example.org', rev: 1 });
  await initConfigStore();
  await vi.waitFor(() => expect(rows.get('timezone')?.value).toBe(get(userProfile).timezone));
});
