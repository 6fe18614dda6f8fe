import type { JsonReader } from '#lib/bridge/loads/jsonFetcher.ts';
import { withQuery } from '#lib/core/routes/address.ts';
import { KNOWLEDGE_BASES } from '../reading/paths.ts';
import { readKnowledgeJson } from '../reading/readKnowledge.ts';
import { knowledgeBasesPageSchema, type KnowledgeBasesPage } from '../records.ts';
import type { KnowledgeQuery } from './knowledgeQuery.ts';

export async function readKnowledgeBasesPage(
  reader: JsonReader,
  { q, state, sort, order }: KnowledgeQuery,
  { start, limit }: { start: number; limit: number },
): Promise<{ ok: true; page: KnowledgeBasesPage } | { ok: false; status: number | null }> {
  const column = sort === 'name' ? 'name' : 'updatedAt';
  const path = withQuery(KNOWLEDGE_BASES, {
    start,
    limit,
    sort: order === 'desc' ? `-${column}` : column,
    q,
    state,
  });
  const read = await readKnowledgeJson(reader(path), knowledgeBasesPageSchema);
  return read.ok ? { ok: true, page: read.value } : { ok: false, status: read.status };
}
