import { loadMemoryPage } from '#lib/memory/loadMemoryPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadMemoryPage(event, event.params.id);
