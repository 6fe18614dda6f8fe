import { loadThreadPage } from '#lib/threads/loadThreadPage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadThreadPage(event.params.threadId, event);
