import { loadThreadsPage } from '#lib/threads/loadThreadsPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadThreadsPage;
