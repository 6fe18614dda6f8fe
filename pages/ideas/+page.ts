import { loadIdeasPage } from '#lib/ideas/loadIdeasPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadIdeasPage;
