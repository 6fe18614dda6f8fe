import type { Component } from 'svelte';
import { bringKindNames } from '#lib/artifacts/kindNames.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import { DETAILS_QUERY_KEYS } from '#lib/core/routes/threads.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { gatherPages, pageEndOf } from '#lib/loading/paging.ts';
import { readIfServed } from '#lib/loading/readIfServed.ts';
import { detailsTexts } from '../detailsTexts.ts';
import {
  FILES_A_PAGE,
  type ListedArtifacts,
  type ListedFiles,
  type ReadDetails,
} from './details.ts';
import DetailsBeside from './DetailsBeside.svelte';

/** What only an open panel shows, and the panel itself. */
export interface OpenDetails extends Pick<ReadDetails, 'agents' | 'files' | 'artifacts'> {
  detailsPanel: Component<{ threadId: string; read: ReadDetails }>;
}

const LARGEST_PAGE = 500;
const MOST_FILES = 10_000;

export async function openDetails(
  bridge: RouteBridge | null,
  threadId: string,
  url: URL,
): Promise<OpenDetails> {
  const [agents, files, artifacts] = await Promise.all([
    readIfServed(bridge, 'thread:agents', (there) => there.invoke('thread:agents', { threadId })),
    readIfServed(bridge, 'thread:files', (there) => readFiles(there, threadId, url)),
    readIfServed(bridge, 'thread:artifacts', (there) => readArtifacts(there, threadId, url)),
    bringTexts(detailsTexts),
    bringKindNames(),
  ]);
  return { agents, files, artifacts, detailsPanel: DetailsBeside };
}

async function readFiles(bridge: RouteBridge, threadId: string, url: URL): Promise<ListedFiles> {
  const q = url.searchParams.get(DETAILS_QUERY_KEYS.find) ?? '';
  const { rows, last } = await gatherPages(
    async (limit, after) => {
      const page = await bridge.invoke('thread:files', {
        threadId,
        limit,
        ...(after && { after }),
        ...(q && { q }),
      });
      return { ...page, rows: page.files };
    },
    pageEndOf(url, FILES_A_PAGE, MOST_FILES),
    LARGEST_PAGE,
  );
  return { files: rows, total: last.total };
}

async function readArtifacts(
  bridge: RouteBridge,
  threadId: string,
  url: URL,
): Promise<ListedArtifacts> {
  let brought: ListedArtifacts['brought'] = [];
  const { rows, last } = await gatherPages(
    async (limit, after) => {
      const page = await bridge.invoke('thread:artifacts', {
        threadId,
        limit,
        ...(after && { after }),
      });
      // They come with the first page.
      if (!after) ({ brought } = page);
      return { ...page, rows: page.artifacts };
    },
    pageEndOf(url, FILES_A_PAGE, MOST_FILES),
    LARGEST_PAGE,
  );
  return { artifacts: rows, brought, total: last.total };
}
