import { loadOpenItem } from '#lib/activity/loadOpenItem.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadOpenItem;
