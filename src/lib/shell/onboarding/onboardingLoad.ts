import { redirect, type LoadEvent } from '@sveltejs/kit';
import { get } from 'svelte/store';
import { isOnboarded } from '#lib/bridge/settings/configStore.ts';
import { nextTarget } from '#lib/core/routes/signIn.ts';

/** Whoever has told enough of themselves goes on to where they were going. */
export async function onboardingLoad({
  url,
  parent,
}: Pick<LoadEvent, 'url' | 'parent'>): Promise<void> {
  // The settings are read by the root layout's load.
  await parent();
  if (get(isOnboarded)) redirect(307, nextTarget(url.searchParams) ?? '/');
}
