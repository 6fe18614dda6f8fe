import { loadRevisionPage } from '#lib/revision/loadRevisionPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadRevisionPage;
