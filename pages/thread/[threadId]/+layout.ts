import { loadThreadPage } from '#lib/threads/loadThreadPage.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = (event) => loadThreadPage(event.params.threadId, event);
