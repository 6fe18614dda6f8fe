import { loadSiteLibrary } from '#lib/m365/sites/loadSiteLibrary.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadSiteLibrary;
