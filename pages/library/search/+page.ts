import { loadSearch } from '#lib/library/loadSearch.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadSearch;
