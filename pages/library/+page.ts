import { libraryHomeLoad } from '#lib/library/homeLoad.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = libraryHomeLoad;
