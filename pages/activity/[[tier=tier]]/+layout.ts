import { loadActivityList } from '#lib/activity/loadActivityList.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = loadActivityList;
