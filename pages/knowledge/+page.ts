import { loadKnowledgePage } from '#lib/knowledge/loadKnowledgePage.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = loadKnowledgePage;
