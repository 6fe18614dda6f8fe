import { loadSiteLibrary } from '#lib/m365/loadSiteLibrary.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadSiteLibrary;
