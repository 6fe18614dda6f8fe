import { redirect } from '@sveltejs/kit';
import { movedAddress } from '#lib/core/routes/address.ts';
import { settingsHref } from '#lib/core/routes/settings.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = ({ url }) =>
  redirect(308, movedAddress(settingsHref('secrets'), url));
