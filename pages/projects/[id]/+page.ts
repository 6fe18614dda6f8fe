import { loadProjectPage } from '#lib/projects/loadProjectPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadProjectPage(event, event.params.id);
