import type { LoadEvent } from '@sveltejs/kit';
import type { FoundElsewhere, LibrarySource } from '#lib/area/librarySource.ts';
import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { DEP_LIBRARY } from '#lib/core/loadKeys.ts';
import { inTimeToOpen, type OpeningRead } from '#lib/loading/opensInTime.svelte.ts';
import { settleLoad, type SettledLoad } from '#lib/loading/settledLoad.ts';
import { librarySources } from './librarySources.ts';

export interface Found {
  /** What was looked for. */
  q: string;
  /** The person's own documents; null when they are not searched. */
  dovrane:
    | { ok: true; rows: readonly ArtifactRecord[]; more: boolean }
    | { ok: false; error: string }
    | null;
  /** What others found, which may come later. */
  elsewhere: readonly {
    source: LibrarySource;
    answers: Promise<SettledLoad<FoundElsewhere>>;
  }[];
}

/** The scope of the person's own documents. */
export const OWN_SCOPE = 'mine';
const SEARCH_LIMIT = 20;

/** Each place answers, or fails, by itself. */
export async function loadSearch({
  url,
  fetch,
  depends,
}: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>): Promise<{ opening: OpeningRead<Found> }> {
  depends(DEP_LIBRARY);
  const q = (url.searchParams.get('q') ?? '').trim();
  return {
    opening: await inTimeToOpen(url.pathname, search(q, url.searchParams.get('in'), fetch)),
  };
}

/** In the one place that `scope` names, or in all of them. */
async function search(q: string, scope: string | null, fetch: LoadEvent['fetch']): Promise<Found> {
  const nothing: Found = { q, dovrane: null, elsewhere: [] };
  if (q === '') return nothing;
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return nothing;
  const sources = (await librarySources()).filter(({ name }) => scope === null || name === scope);
  const elsewhere = sources.map((source) => ({
    source,
    answers: settleLoad(source.search(bridge, q)),
  }));
  if (scope !== null && scope !== OWN_SCOPE) return { ...nothing, elsewhere };
  try {
    const { rows, hasMore } = await bridge.invoke('artifact:list', { q, limit: SEARCH_LIMIT });
    return { ...nothing, elsewhere, dovrane: { ok: true, rows, more: hasMore } };
  } catch (failure) {
    return { ...nothing, elsewhere, dovrane: { ok: false, error: failureText(failure) } };
  }
}
