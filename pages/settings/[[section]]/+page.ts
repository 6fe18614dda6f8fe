import { settingsLoad } from '#lib/settings/settingsLoad.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = settingsLoad;
