import { afterEach, expect, it, vi } from 'vitest';
import {
  getMemberships,
  getProfile,
  memberships,
  profile,
  refreshMemberships,
} from './accountStores.ts';

const ada = { userId: 'u1', email: 'ada@example.org', firstName: 'Ada', lastName: 'Byron' };
const own = { membershipId: 'own', instanceName: null };

afterEach(() => {
  vi.unstubAllGlobals();
  for (const slot of [profile, memberships]) slot.reset();
});

it('knows the person still when the service does not answer, but no workspace to change to', async () => {
  const invoke = vi
    .fn()
    .mockResolvedValueOnce({
      res: { user: ada, availableMemberships: [own], livePosition: null },
    })
    .mockResolvedValueOnce({ err: { kind: 'network', message: '' } });
  vi.stubGlobal('window', { dovrane: { invoke } });
  await refreshMemberships();
  expect([getProfile(), getMemberships()]).toEqual([ada, [own]]);
  await refreshMemberships();
  expect([getProfile(), getMemberships()]).toEqual([ada, []]);
});
