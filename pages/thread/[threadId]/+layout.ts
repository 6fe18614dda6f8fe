import { loadThreadLayout } from '#lib/threads/loadThreadLayout.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = (event) => loadThreadLayout(event.params.threadId, event);
