import { fetchFrom } from '#lib/area/fetchFrom.ts';
import { loadVideoPage } from '#lib/editors/video/loadVideoPage.ts';
import { settings } from '#lib/settings/area.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = () =>
  loadVideoPage(() => fetchFrom(settings, () => import('#lib/settings/LeaveQuestion.svelte')));
