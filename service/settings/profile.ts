import * as v from 'valibot';
import {
  isProfileAppKey,
  PROFILE_KEYS,
  profileValueProblem,
  type ProfileKey,
  type SettingsRow,
} from '#lib/bridge/channels/profileSchema.ts';
import type { WireProfilePushed } from '#lib/bridge/channels/profile.ts';
import { resolveZone } from '#lib/core/dates/zones.ts';
import type { Account } from '../common/accounts.ts';
import { recordKind } from '../common/records.ts';
import type { Service } from '../common/service.ts';

/** One record a profile key; its version is the revision that a change has to build on. */
const profileValues = recordKind('profile', v.object({ value: v.string() }), () => [
  { type: 'settings.changed', data: { about: 'profile' } },
]);

export interface ProfileChange {
  namespace: string;
  key: string;
  value: string;
  baseRev: number;
}

type Pushed = WireProfilePushed['results']['user_settings']['upserts'][number];

/** What the person stored, and until then the address of their account, as revision 0. */
export function profileRows(service: Service, account: Account): SettingsRow[] {
  const stored = profileValues.all(service, account.id);
  const rows = stored.map(({ id, version, data }) => ({
    key: id,
    value: data.value,
    rev: version,
  }));
  if (!rows.some(({ key }) => key === 'email')) {
    rows.unshift({ key: 'email', value: account.email, rev: 0 });
  }
  return rows.map((row) => ({ namespace: 'profile', ...row }));
}

/** Stores a change unless somebody else changed the key since the revision that it was made on. */
export function changeProfile(
  service: Service,
  accountId: string,
  { namespace, key, value, baseRev }: ProfileChange,
): Pushed {
  if (namespace !== 'profile' || !isProfileKey(key) || !accepts(key, value)) {
    return { status: 'refused' };
  }
  return service.database.transaction(() => {
    const stored = profileValues.find(service, accountId, key);
    // Also the answer to a change that is sent again because the first answer was lost.
    if (stored?.data.value === value) return { status: 'applied', rev: stored.version };
    if ((stored?.version ?? 0) !== baseRev) return { status: 'conflict' };
    const changed = profileValues.put(service, accountId, key, { value });
    return changed.ok ? { status: 'applied', rev: changed.version } : { status: 'conflict' };
  });
}

export function profileValue(service: Service, accountId: string, key: ProfileKey) {
  return profileValues.find(service, accountId, key)?.data.value;
}

/** Where their days begin and end. */
export const zoneOfAccount = (service: Service, accountId: string): string =>
  resolveZone(profileValue(service, accountId, 'timezone'));

/** The person as they want to be called; until they say so, as their address may call them. */
export function personOf(service: Service, account: Account) {
  const { email } = account;
  const firstName = profileValue(service, account.id, 'firstName');
  if (firstName === undefined) return { ...nameInAddress(email), email };
  return { firstName, lastName: profileValue(service, account.id, 'lastName') ?? '', email };
}

export interface NamedPerson {
  id: string;
  name: string;
}

/** As others read it; null for somebody who has no account any more. */
export function nameOf(service: Service, accountId: string | null): NamedPerson | null {
  const account = accountId === null ? undefined : service.accounts.find(accountId);
  if (!account) return null;
  const { firstName, lastName, email } = personOf(service, account);
  return { id: account.id, name: [firstName, lastName].filter(Boolean).join(' ') || email };
}

/** `ada.lovelace@…` reads as Ada Lovelace. */
function nameInAddress(email: string) {
  const words = email.slice(0, email.lastIndexOf('@')).match(/\p{L}{2,}/gu) ?? [];
  const [firstName = '', ...others] = words.map(
    (word) => word.charAt(0).toUpperCase() + word.slice(1),
  );
  return { firstName, lastName: others.join(' ') };
}

function isProfileKey(key: string): key is ProfileKey {
  return PROFILE_KEYS.some((known) => known === key);
}

function accepts(key: ProfileKey, value: string): boolean {
  return !isProfileAppKey(key) || profileValueProblem(key, value) === null;
}
