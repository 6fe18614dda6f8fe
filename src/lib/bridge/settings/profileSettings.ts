import { createStateSlot } from '#lib/core/stateSlot.svelte.ts';
import {
  EMPTY_PROFILE_SETTINGS,
  type Profile,
  type ProfileSettings,
} from '../channels/profileSchema.ts';

/** What the account says of the person, when the page's start brought it along. */
export const cloudProfile = createStateSlot<Partial<Profile> | null>('cloudProfile', null);

/** The synced settings, when the page's start brought them along. */
export const profileSettings = createStateSlot<Readonly<ProfileSettings>>(
  'profileSettings',
  EMPTY_PROFILE_SETTINGS,
);

let current: Readonly<ProfileSettings> = EMPTY_PROFILE_SETTINGS;

/** The synced settings as this page knows them; a change is sent with their revisions. */
export function currentProfileSettings(): Readonly<ProfileSettings> {
  return current;
}

export function setCurrentProfileSettings(settings: Readonly<ProfileSettings>): void {
  current = settings;
}

/**
 * Takes over what was read, and answers what counts now: a change that was stored while the answer
 * was under way has a newer revision and stays.
 */
export function renewProfileSettings(read: ProfileSettings): Readonly<ProfileSettings> {
  const renewed = { values: { ...read.values }, revs: { ...read.revs } };
  for (const [key, rev] of Object.entries(current.revs)) {
    if (rev <= (read.revs[key] ?? 0)) continue;
    renewed.revs[key] = rev;
    renewed.values[key] = current.values[key] ?? '';
  }
  current = renewed;
  return renewed;
}
