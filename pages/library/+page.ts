import { libraryHomeLoad } from '#lib/library/home/homeLoad.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = libraryHomeLoad;
