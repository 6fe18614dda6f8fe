import type { LoadEvent } from '@sveltejs/kit';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_KNOWLEDGE, DEP_PROJECTS } from '#lib/core/loadKeys.ts';
import { knowledgeLimitOf, knowledgeQueryOf, type KnowledgeQuery } from './list/knowledgeQuery.ts';
import { readKnowledgeBasesPage } from './list/readKnowledgeBasesPage.ts';
import { knowledgeReader } from './reading/readKnowledge.ts';
import type { KnowledgeBase, KnowledgeBasesPage } from './records.ts';

export interface KnowledgePageData {
  query: KnowledgeQuery;
  rows: KnowledgeBase[];
  /** How many match, also beyond those that are shown. */
  total: number;
  /** Null when they are not known. */
  states: KnowledgeBasesPage['states'] | null;
  failed: boolean;
}

export async function loadKnowledgePage({
  url,
  fetch,
  depends,
}: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>): Promise<KnowledgePageData> {
  // Bases are called as their projects.
  depends(DEP_KNOWLEDGE, DEP_PROJECTS);
  const query = knowledgeQueryOf(url.searchParams);
  await bridgeReady;
  const none = { query, rows: [], total: 0, states: null, failed: false };
  const reader = knowledgeReader(fetch);
  if (!reader) return none;
  const window = { start: 0, limit: knowledgeLimitOf(query) };
  const read = await readKnowledgeBasesPage(reader, query, window);
  if (!read.ok) return { ...none, failed: true };
  const { items: rows, total, states } = read.page;
  return { ...none, rows, total, states };
}
