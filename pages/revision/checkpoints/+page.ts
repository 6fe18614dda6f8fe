import { loadCheckpointsPage } from '#lib/revision/loadCheckpointsPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadCheckpointsPage;
