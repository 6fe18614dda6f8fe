import { loadGoalsPage } from '#lib/goals/loadGoalsPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadGoalsPage;
