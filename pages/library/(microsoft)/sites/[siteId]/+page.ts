import { loadSite } from '#lib/m365/loadSite.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = ({ params, fetch }) => loadSite(params.siteId, fetch);
