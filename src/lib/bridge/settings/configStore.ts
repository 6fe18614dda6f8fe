import { SUPPORTED_LOCALES } from '@dovrane/ui/languages/locale.ts';
import { derived, fromStore, get, writable } from 'svelte/store';
import * as v from 'valibot';
import { deviceZone, resolveZone } from '#lib/core/dates/zones.ts';
import { isWebOrMobile } from '#lib/core/platform.ts';
import { getBridge, hasBridge } from '../access/getBridge.ts';
import { coalesce } from '../access/sharedRuns.ts';
import { reloadAccount } from '../account/accountStores.ts';
import {
  EMPTY_PROFILE,
  nonEmptyProfileValues,
  overlayProfile,
  profileValueProblem,
  type Profile,
} from '../channels/profileSchema.ts';
import { onLive } from '../live/hub.ts';
import { setProfileZone } from '../loads/zone.ts';
import { cloudProfile, profileSettings, setCurrentProfileSettings } from './profileSettings.ts';

/**
 * The settings of this device, which stay here, and the person's profile, which follows them to
 * every device. Both are read once when the page starts.
 */

const appConfigSchema = v.object({
  theme: v.fallback(v.picklist(['system', 'light', 'dark']), 'system'),
  /** The data folder of a desktop host; empty when there is none. */
  dataDir: v.fallback(v.string(), ''),
  locale: v.fallback(v.picklist(['system', ...SUPPORTED_LOCALES]), 'system'),
});

export type AppConfig = v.InferOutput<typeof appConfigSchema>;

export const DEFAULT_APP_CONFIG: Readonly<AppConfig> = {
  theme: 'system',
  dataDir: '',
  locale: 'system',
};

export { APP_DEFAULT_MAX_CONCURRENT_AGENTS, APP_DEFAULT_MODEL } from '../channels/profileSchema.ts';
/** The models that are offered when the service does not list any. */
export const MODEL_SLOTS = ['dovrane-flash', 'dovrane-max'] as const;

export const appConfig = writable<AppConfig>({ ...DEFAULT_APP_CONFIG });
export const userProfile = writable<Profile>({ ...EMPTY_PROFILE });
/** What reads it in a component is drawn again when it changes. */
const shownProfile = fromStore(userProfile);
/** Whether the profile names the person and their e-mail address. */
export const isOnboarded = derived(
  userProfile,
  ({ firstName, email }) => firstName !== '' && email !== '',
);
/** Whether the stores hold what was read; it stays false without a bridge. */
export const configReady = writable(false);

/** Fills the stores, and keeps the profile up to date from then on. Called once a page. */
export async function initConfigStore(): Promise<void> {
  if (!hasBridge()) return;
  const [config, profile] = await Promise.all([readConfig(), firstProfile()]);
  userProfile.set(profile);
  setProfileZone(() => shownProfile.current.timezone || null);
  if (isWebOrMobile) await moveIntoProfile(config, profile);
  // Nobody waits for the time zone; until it is stored, the device's own counts anyway.
  void suggestTimeZone();
  followProfile();
  configReady.set(true);
}

/** Changes settings of this device. */
export async function updateConfig(changes: Partial<AppConfig>): Promise<void> {
  if (!hasBridge()) return;
  await getBridge().invoke('config:set', changes);
  appConfig.update((config) => ({ ...config, ...changes }));
}

/**
 * Changes the profile. A key that another device changed meanwhile is refused: the call rejects, and
 * the store then holds the other device's value.
 */
export async function updateProfile(wanted: Partial<Profile>): Promise<void> {
  if (!hasBridge()) return;
  const changes = changedProfileKeys(get(userProfile), wanted);
  if (Object.keys(changes).length === 0) return;
  try {
    await getBridge().invoke('profile:set', changes);
  } catch (refusal) {
    // What the caller must hear of is the refusal, also when this reading fails too.
    await reloadProfile().catch(() => {});
    throw refusal;
  }
  userProfile.update((profile) => ({ ...profile, ...changes }));
}

/** The wanted values that the profile does not hold yet. */
export function changedProfileKeys(
  stored: Partial<Profile>,
  wanted: Partial<Profile>,
): Partial<Profile> {
  const known: Record<string, string | undefined> = stored;
  return Object.fromEntries(
    Object.entries(wanted).filter(
      ([key, value]) => value !== undefined && value !== (known[key] ?? ''),
    ),
  );
}

/** One reading at a time, so that an old answer never comes last. */
const reloadProfile = coalesce(async () => {
  userProfile.set(await getBridge().invoke('profile:get'));
});

let following = false;

function followProfile(): void {
  if (following) return;
  following = true;
  onLive(['settings.changed', 'resync'], (event) => {
    const concerned = event.type === 'resync' || (event.about ?? 'profile') === 'profile';
    if (!concerned) return;
    // A failed reading leaves the profile as it was; the next event reads again.
    reloadProfile().catch(() => {});
    // The frame calls the person by the name in their account.
    void reloadAccount();
  });
}

/** Takes over the settings of this device as they are kept; they do not wait for the profile. */
export async function readConfig(): Promise<Record<string, unknown>> {
  const config = await getBridge().invoke('config:get');
  appConfig.set(v.parse(appConfigSchema, config));
  return config;
}

/** Reads the profile, unless the page's start brought everything along that it is made of. */
async function firstProfile(): Promise<Profile> {
  if (profileSettings.known) setCurrentProfileSettings(profileSettings.get());
  const account = cloudProfile.known && profileSettings.known ? cloudProfile.get() : null;
  if (!account) return getBridge().invoke('profile:get');
  return overlayProfile({ ...EMPTY_PROFILE, ...account }, profileSettings.get().values);
}

/** Older clients kept these two on the device. */
async function moveIntoProfile(config: Record<string, unknown>, profile: Profile): Promise<void> {
  const found: Partial<Profile> = {};
  for (const key of ['maxConcurrentAgents', 'defaultModel'] as const) {
    const value = String(config[key] ?? '');
    if (profile[key] === '' && profileValueProblem(key, value) === null) found[key] = value;
  }
  await storeQuietly(nonEmptyProfileValues(found));
}

async function suggestTimeZone(): Promise<void> {
  if (!get(isOnboarded) || get(userProfile).timezone !== '') return;
  const own = deviceZone();
  if (isKnownTimeZone(own)) await storeQuietly({ timezone: own });
}

/** Writes what nobody asked for: the profile stays as it was when that fails. */
async function storeQuietly(changes: Partial<Profile>): Promise<void> {
  if (Object.keys(changes).length === 0) return;
  try {
    await getBridge().invoke('profile:set', changes);
    userProfile.update((profile) => ({ ...profile, ...changes }));
  } catch {
    // The next start tries again.
  }
}

/** Whether the platform knows the zone by this name; an offset such as "+01:00" is no name. */
function isKnownTimeZone(zone: string): boolean {
  return /^[a-z]/i.test(zone) && resolveZone(zone, 'UTC') === zone;
}
