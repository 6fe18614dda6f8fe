import { loadNewMemoryPage } from '#lib/memory/loadNewMemoryPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadNewMemoryPage;
