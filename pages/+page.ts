import { homeLoad } from '#lib/shell/home/homeLoad.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = homeLoad;
