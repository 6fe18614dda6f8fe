import { redirect, type LoadEvent } from '@sveltejs/kit';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { createTokenStore } from '#lib/bridge/api/tokenStore.ts';
import { WebApiClient } from '#lib/bridge/api/webApiClient.ts';
import { fileExists } from '#lib/bridge/files/fileOperations.ts';
import { readThreadFileText, type FileReadResult } from '#lib/bridge/files/readText.ts';
import { storedPath } from '#lib/bridge/files/threadFileAddress.ts';
import { threadFileMeta } from '#lib/bridge/files/threadFileMeta.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { depThreadFile } from '#lib/core/loadKeys.ts';
import { isWebOrMobile } from '#lib/core/platform.ts';
import { movedAddress } from '#lib/core/routes/address.ts';
import { LINE_QUERY_KEY, lineFromQuery, threadHref } from '#lib/core/routes/threads.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import {
  addressThreadFile,
  type ThreadFileAddress,
  type ThreadFileReader,
} from './addressThreadFile.ts';
import { files } from './area.ts';
import { fileKinds } from './fileKinds.ts';
import { artifactInThreadHref } from './openFileReference.ts';

type Load = Pick<LoadEvent, 'url' | 'fetch' | 'depends'>;

/** A file of a conversation, beside it. */
export async function loadThreadFilePage(
  threadId: string,
  path: string,
  { url, fetch, depends }: Load,
): Promise<{ threadFile: ThreadFileAddress }> {
  const [reader] = await Promise.all([readerOf(threadId, fetch), bringTexts(files.texts)]);
  const asked = { path, line: lineFromQuery(url.searchParams) };
  const threadFile = await addressThreadFile(asked, fileKinds, reader);
  if (!threadFile || 'artifactId' in threadFile) {
    const target = threadFile && artifactInThreadHref(threadFile.artifactId, threadId);
    redirect(307, movedAddress(target ?? threadHref(threadId), withoutLine(url)));
  }
  if (threadFile.state !== 'refused') depends(depThreadFile(threadId, storedPath(threadFile.path)));
  return { threadFile };
}

function withoutLine({ searchParams }: URL): { search: string } {
  const query = new URLSearchParams(searchParams);
  query.delete(LINE_QUERY_KEY);
  return { search: query.size > 0 ? `?${query}` : '' };
}

async function readerOf(
  threadId: string,
  fetch: typeof globalThis.fetch,
): Promise<ThreadFileReader | null> {
  const textOf = (read: FileReadResult) => (read.ok ? read.content : null);
  if (isWebOrMobile) {
    const client = new WebApiClient(() => '', createTokenStore(), fetch);
    return {
      meta: (path) => threadFileMeta(client, threadId, path),
      text: async (path) => textOf(await readThreadFileText(client, threadId, path)),
    };
  }
  await bridgeReady;
  if (!hasBridge()) return null;
  return {
    meta: (path) => fileExists(path, threadId),
    text: async (path) => textOf(await getBridge().invoke('file:read', { path, threadId })),
  };
}
