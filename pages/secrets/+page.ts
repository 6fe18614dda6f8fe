import { redirect } from '@sveltejs/kit';
import { movedAddress } from '#lib/core/routes/address.ts';
import { settingsHref } from '#lib/core/routes/settings.ts';
import { settingsSections } from '#lib/settings/sections.ts';
import type { PageLoad } from './$types.js';

/** The secrets have moved into the settings, which open at their start while they have no such section. */
export const load: PageLoad = async ({ url }) => {
  const sections = await settingsSections();
  const section = sections.some(({ name }) => name === 'secrets') ? 'secrets' : 'general';
  redirect(308, movedAddress(settingsHref(section), url));
};
