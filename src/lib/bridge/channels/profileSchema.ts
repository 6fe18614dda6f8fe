import * as v from 'valibot';
import { CALIBRES, calibreModelName } from '#lib/core/calibres.ts';

/** The person's profile, and its synced form. The service checks values with the same rules. */

/** These accept only certain values; the others are free text. */
export const PROFILE_APP_KEYS = [
  'maxConcurrentAgents',
  'defaultModel',
  'preferredDocFormat',
  'readonlyPaths',
  'libraryOpensIn',
  'libraryView',
] as const;

export const PROFILE_KEYS = [
  'firstName',
  'lastName',
  'displayName',
  'email',
  'timezone',
  'location',
  'responseLanguage',
  ...PROFILE_APP_KEYS,
] as const;

export type ProfileAppKey = (typeof PROFILE_APP_KEYS)[number];
export type ProfileKey = (typeof PROFILE_KEYS)[number];

/** One text a key; the empty one says nothing. */
export type Profile = Record<ProfileKey, string>;

export const EMPTY_PROFILE: Readonly<Profile> = {
  firstName: '',
  lastName: '',
  displayName: '',
  email: '',
  timezone: '',
  location: '',
  responseLanguage: '',
  maxConcurrentAgents: '',
  defaultModel: '',
  preferredDocFormat: '',
  readonlyPaths: '',
  libraryOpensIn: '',
  libraryView: '',
};

/** What counts while the profile says nothing. */
export const APP_DEFAULT_MAX_CONCURRENT_AGENTS = 4;
export const APP_DEFAULT_MODEL = calibreModelName('flash');

/** The profile as it is synced: each value, and the revision that a change of it builds on. */
export interface ProfileSettings {
  values: Record<string, string>;
  revs: Record<string, number>;
}

export const EMPTY_PROFILE_SETTINGS: Readonly<ProfileSettings> = { values: {}, revs: {} };

/** A row of the person's settings, as the service keeps it. */
export interface SettingsRow {
  namespace: string;
  key: string;
  value: unknown;
  rev: number;
  deletedAt?: string | null;
}

export interface SettingsUpsert {
  namespace: 'profile';
  key: string;
  value: string;
  /** 0 when the key was never seen. */
  baseRev: number;
  originDeviceId: string;
}

interface Rule {
  accepts(value: string): boolean;
  says: string;
}

const MODELS = CALIBRES.map(calibreModelName);

const RULES: Record<ProfileAppKey, Rule> = {
  maxConcurrentAgents: {
    accepts: (value) => /^[1-9]\d*$/.test(value) && Number.isSafeInteger(Number(value)),
    says: 'a whole number of at least 1, as a string',
  },
  defaultModel: oneOf(MODELS),
  preferredDocFormat: oneOf(['md', 'pdf', 'docx']),
  readonlyPaths: {
    accepts: (value) => value.split(',').every(isAbsolutePath),
    says: 'absolute paths joined by commas',
  },
  libraryOpensIn: oneOf(['tab', 'here']),
  libraryView: oneOf(['list', 'dense', 'grid']),
};

/** What is wrong with a value; null when it is accepted. */
export function profileValueProblem(key: ProfileAppKey, value: string): string | null {
  const { accepts, says } = RULES[key];
  return value === '' || accepts(value) ? null : `${key} must be ${says}, or empty`;
}

export function isProfileAppKey(key: string): key is ProfileAppKey {
  return PROFILE_APP_KEYS.some((known) => known === key);
}

export function nonEmptyProfileValues(profile: Partial<Profile>): Partial<Profile> {
  return Object.fromEntries(Object.entries(profile).filter(([, value]) => value));
}

/** The base with every value written over it that says something. */
export function overlayProfile<Base extends Partial<Profile>>(
  base: Base,
  values: Record<string, string | null | undefined>,
): Base {
  return { ...base, ...nonEmptyProfileValues(values) };
}

const pullSchema = v.object({
  domains: v.object({ user_settings: v.object({ rows: v.array(v.unknown()) }) }),
});

const liveProfileRow = v.object({
  namespace: v.literal('profile'),
  key: v.string(),
  value: v.optional(v.unknown(), ''),
  rev: v.fallback(v.optional(v.number()), undefined),
  deletedAt: v.nullish(v.null()),
});

/** Reads the profile's rows out of a sync pull; others are left out, and so are deleted ones. */
export function profileSettingsFromSync(pull: unknown): ProfileSettings {
  const settings: ProfileSettings = { values: {}, revs: {} };
  const read = v.safeParse(pullSchema, pull);
  for (const row of read.success ? read.output.domains.user_settings.rows : []) {
    const { success, output } = v.safeParse(liveProfileRow, row);
    if (!success) continue;
    const { key, value, rev } = output;
    settings.values[key] = typeof value === 'string' ? value : JSON.stringify(value);
    if (rev !== undefined) settings.revs[key] = rev;
  }
  return settings;
}

/** The changes as they are sent: each with the revision that it was made on. */
export function profileUpserts(
  changes: Record<string, unknown>,
  revs: Record<string, number>,
  originDeviceId: string,
): SettingsUpsert[] {
  return Object.entries(changes)
    .filter(([, value]) => value !== null && value !== undefined)
    .map(([key, value]) => ({
      namespace: 'profile',
      key,
      value: String(value),
      baseRev: revs[key] ?? 0,
      originDeviceId,
    }));
}

function oneOf(values: readonly string[]): Rule {
  return {
    accepts: (value) => values.includes(value),
    says: `one of ${values.join(', ')}`,
  };
}

function isAbsolutePath(path: string): boolean {
  return path === path.trim() && /^(\/|[A-Za-z]:[\\/]|\\\\)/.test(path);
}
