import type { LoadEvent } from '@sveltejs/kit';
import type { JsonReader } from '#lib/bridge/loads/jsonFetcher.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_KNOWLEDGE, DEP_PROJECTS } from '#lib/core/loadKeys.ts';
import { withQuery } from '#lib/core/routes/address.ts';
import { loadFailureOfStatus } from '#lib/loading/loadFailure.ts';
import { raiseLoadFailure } from '#lib/loading/pageError.ts';
import { pageEndOf } from '#lib/loading/paging.ts';
import { knowledgeSourcesPath } from './reading/paths.ts';
import {
  knowledgeReader,
  LARGEST_SOURCES_PAGE,
  readKnowledgeBase,
  readKnowledgeJson,
} from './reading/readKnowledge.ts';
import {
  knowledgeSourcesPageSchema,
  type KnowledgeBase,
  type KnowledgeSource,
  type KnowledgeSourcesPage,
  type Passage,
} from './records.ts';

/** A file that the address names, as the links of answers do. */
export interface CitedFile {
  /** Null when it has been removed. */
  source: KnowledgeSource | null;
  /** Null when the file has changed since; left out when the address names none. */
  passage?: Passage | null | undefined;
}

export interface KnowledgeBasePageData {
  /** Null when it could not be read, as the other parts. */
  base: KnowledgeBase | null;
  sources: KnowledgeSourcesPage | null;
  cited: CitedFile | null;
}

export async function loadKnowledgeBasePage(
  { url, fetch, depends }: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>,
  baseId: string,
): Promise<KnowledgeBasePageData> {
  // It is called as its project, and goes with it.
  depends(DEP_KNOWLEDGE, DEP_PROJECTS);
  const shown = pageEndOf(url, LARGEST_SOURCES_PAGE, Infinity);
  await bridgeReady;
  const reader = knowledgeReader(fetch);
  if (!reader) return { base: null, sources: null, cited: null };
  const [{ base, sources }, cited] = await Promise.all([
    readKnowledgeBase(reader, baseId, shown),
    readCited(reader, baseId, url.searchParams),
  ]);
  if (!base.ok) {
    const { status, retryAfter } = base;
    raiseLoadFailure(
      'knowledge',
      loadFailureOfStatus(status === null ? null : { status, retryAfter }),
    );
  }
  return {
    base: base.ok ? base.value : null,
    sources: sources.ok ? sources.value : null,
    cited,
  };
}

async function readCited(
  reader: JsonReader,
  baseId: string,
  params: URLSearchParams,
): Promise<CitedFile | null> {
  const source = params.get('source');
  if (!source) return null;
  const path = withQuery(knowledgeSourcesPath(baseId), { source, passage: params.get('passage') });
  const read = await readKnowledgeJson(reader(path), knowledgeSourcesPageSchema);
  if (!read.ok) return null; // The list of files stands without it.
  const { items, passage } = read.value;
  return { source: items[0] ?? null, passage };
}
