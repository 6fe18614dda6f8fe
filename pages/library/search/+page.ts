import { loadSearch } from '#lib/library/search/loadSearch.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadSearch;
