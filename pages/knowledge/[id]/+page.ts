import { loadKnowledgeBasePage } from '#lib/knowledge/loadKnowledgeBasePage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = (event) => loadKnowledgeBasePage(event, event.params.id);
