import { loadTodayPage } from '#lib/today/loadTodayPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadTodayPage;
