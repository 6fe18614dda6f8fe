import { redirect, type LoadEvent } from '@sveltejs/kit';
import { get } from 'svelte/store';
import { profile, reloadAccount } from '#lib/bridge/account/accountStores.ts';
import { isOnboarded } from '#lib/bridge/settings/configStore.ts';
import { nextTarget } from '#lib/core/routes/signIn.ts';
import { readSettings } from '../load/readSettings.ts';

/** Whoever has told enough of themselves goes on to where they were going. */
export async function onboardingLoad({
  url,
  parent,
}: Pick<LoadEvent, 'url' | 'parent'>): Promise<void> {
  const { session } = await parent();
  // Other pages do not wait long for the settings and the account; this one asks for what they lack.
  await Promise.all([readSettings(), session || profile.known ? null : reloadAccount()]);
  if (get(isOnboarded)) redirect(307, nextTarget(url.searchParams) ?? '/');
}
