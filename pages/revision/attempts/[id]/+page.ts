import { loadAttemptPage } from '#lib/revision/loadAttemptPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadAttemptPage(event, event.params.id);
