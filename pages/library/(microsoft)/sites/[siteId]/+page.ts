import { loadSite } from '#lib/m365/sites/loadSite.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = ({ params, fetch }) => loadSite(params.siteId, fetch);
