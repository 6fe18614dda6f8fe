import { loadApprovals } from '#lib/activity/loadApprovals.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadApprovals;
