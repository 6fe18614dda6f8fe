import { loadMemoryListPage } from '#lib/memory/loadMemoryListPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadMemoryListPage;
