import { loadSessionPage } from '#lib/programs/loadSessionPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadSessionPage(event, event.params.id);
