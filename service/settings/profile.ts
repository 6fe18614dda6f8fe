import * as v from 'valibot';
import {
  isProfileAppKey,
  PROFILE_KEYS,
  profileValueProblem,
  type ProfileKey,
  type SettingsRow,
} from '#lib/bridge/channels/profileSchema.ts';
import type { WireProfilePushed } from '#lib/bridge/channels/settings.ts';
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

/** What the person stored, and until then what their account tells of them, as revision 0. */
export function profileRows(service: Service, account: Account): SettingsRow[] {
  const stored = profileValues.all(service, account.id);
  const known = new Set(stored.map(({ id }) => id));
  const told = Object.entries(personOfAddress(account.email)).filter(([key]) => !known.has(key));
  return [
    ...told.map(([key, value]) => ({ key, value, rev: 0 })),
    ...stored.map(({ id, version, data }) => ({ key: id, value: data.value, rev: version })),
  ].map((row) => ({ namespace: 'profile', ...row }));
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

/** The name and the address of a person, as they want them; nobody is asked for them at first. */
export function personOf(service: Service, account: Account) {
  const person = personOfAddress(account.email);
  return {
    email: account.email,
    firstName: profileValue(service, account.id, 'firstName') ?? person.firstName,
    lastName: profileValue(service, account.id, 'lastName') ?? person.lastName,
  };
}

/** `ada.lovelace@…` reads as Ada Lovelace. */
function personOfAddress(email: string) {
  const words = email.slice(0, email.lastIndexOf('@')).match(/\p{L}{2,}/gu) ?? [];
  const [firstName = '', ...others] = words.map(
    (word) => word.charAt(0).toUpperCase() + word.slice(1),
  );
  return { firstName, lastName: others.join(' '), email };
}

function isProfileKey(key: string): key is ProfileKey {
  return PROFILE_KEYS.some((known) => known === key);
}

function accepts(key: ProfileKey, value: string): boolean {
  return !isProfileAppKey(key) || profileValueProblem(key, value) === null;
}
