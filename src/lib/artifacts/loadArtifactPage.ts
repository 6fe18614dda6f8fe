import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { failureKind, type FailureKind } from '#lib/bridge/failures/failure.ts';
import { prefixedArtifactId, type ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { retrySecondsOf } from '#lib/loading/loadFailure.ts';
import { raiseAbsent } from '#lib/loading/pageError.ts';
import { holdArtifact } from './openArtifacts.svelte.ts';
import type { ArtifactRecord, ArtifactVersion } from './records.ts';

export type ArtifactPageFailure = 'absent' | 'rate_limited' | 'unreachable';

export interface ArtifactPageLoad {
  detail: ArtifactRecord | null;
  versions: readonly ArtifactVersion[] | null;
  failure: ArtifactPageFailure | null;
  retryAfterSeconds: number | null;
}

const ABSENT: readonly (FailureKind | undefined)[] = ['forbidden', 'not_found', 'gone'];

/**
 * Reads one artefact with its versions, which may fail by themselves. With "error", one that is not there ends the
 * load; with "sentence", the caller words every failure.
 */
export async function loadArtifactPage(
  id: ArtifactId,
  fetch: typeof globalThis.fetch,
  mode: 'error' | 'sentence',
  { threadId }: { threadId?: string } = {},
): Promise<ArtifactPageLoad> {
  await bridgeReady;
  const nothing = { detail: null, versions: null, retryAfterSeconds: null };
  const bridge = loadBridge(fetch);
  if (!bridge) return { ...nothing, failure: 'unreachable' };
  const artifactId = prefixedArtifactId(id);
  const [detail, versions] = await Promise.allSettled([
    bridge.invoke('artifact:get', { artifactId, ...(threadId && { threadId }) }),
    bridge.invoke('artifact:listVersions', { artifactId }),
  ]);
  if (detail.status === 'rejected') {
    const kind = failureKind(detail.reason);
    const isAbsent = ABSENT.includes(kind);
    if (isAbsent && mode === 'error') raiseAbsent('artifact');
    const failure = isAbsent ? 'absent' : kind === 'rate_limited' ? kind : 'unreachable';
    return { ...nothing, failure, retryAfterSeconds: retrySecondsOf(detail.reason) ?? null };
  }
  const found = {
    detail: detail.value,
    versions: versions.status === 'fulfilled' ? versions.value : null,
  };
  holdArtifact(found.detail, found.versions);
  return { ...found, failure: null, retryAfterSeconds: null };
}
