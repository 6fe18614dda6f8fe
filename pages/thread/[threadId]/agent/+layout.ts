import { loadAgentsLayout } from '#lib/threads/loadAgentsLayout.ts';
import type { LayoutLoad } from './$types.js';

export const load: LayoutLoad = (event) => loadAgentsLayout(event.params.threadId, event);
