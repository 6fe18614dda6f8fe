import { loadSessionInsights } from '#lib/programs/loadSessionInsights.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadSessionInsights(event, event.params.id);
