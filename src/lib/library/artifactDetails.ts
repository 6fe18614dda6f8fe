import { hrefWith } from '@dovrane/ui/address/query.ts';
import type {
  ArtifactHistoryEvent,
  ArtifactOrigin,
  ArtifactRecord,
  ArtifactVersion,
} from '#lib/artifacts/records.ts';
import { loadBridge } from '#lib/bridge/loads/loadBridge.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { bridgeReady } from '#lib/bridge/web/install.ts';
import { depArtifact, type LoadKey } from '#lib/core/loadKeys.ts';
import type { AccessMember } from '#lib/sharing/channels.ts';

/** What is known of the artefact whose details stand beside a list. Null is what could not be read. */
export interface ArtifactDetails {
  /** As the address names it. */
  id: string;
  artifact: ArtifactRecord | null;
  versions: readonly ArtifactVersion[] | null;
  members: readonly AccessMember[] | null;
  activity: readonly ArtifactHistoryEvent[] | null;
  threads: readonly ArtifactOrigin[] | null;
}

const DETAILS = 'details';
const DETAILS_ID_PATTERN = /^[A-Za-z0-9_-]{1,180}$/;
const DETAILS_ACTIVITY_LIMIT = 6;
const DETAILS_THREADS_LIMIT = 6;

export function detailsIdOf(value: string | null): string | null {
  return value !== null && DETAILS_ID_PATTERN.test(value) ? value : null;
}

/** The same list with the details of this artefact beside it, or with none. */
export function withDetailsParam(address: URL, id: string | null): string {
  return hrefWith(address, { [DETAILS]: id ?? undefined });
}

export interface DetailsLoad {
  url: URL;
  fetch: typeof globalThis.fetch;
  depends: (...keys: LoadKey[]) => void;
}

/** Reads what the address asks for; never fails the page. */
export async function loadArtifactDetails({
  url,
  fetch,
  depends,
}: DetailsLoad): Promise<{ details: ArtifactDetails | null }> {
  const id = detailsIdOf(url.searchParams.get(DETAILS));
  if (id === null) return { details: null };
  depends(depArtifact(bareArtifactId(id)));
  await bridgeReady;
  const bridge = loadBridge(fetch);
  if (!bridge) return { details: null };
  const artifactId = id;
  const [artifact, versions, members, activity, threads] = await Promise.all([
    orNull(bridge.invoke('artifact:get', { artifactId })),
    orNull(bridge.invoke('artifact:listVersions', { artifactId })),
    orNull(
      bridge.invoke('access:members', {
        targetType: 'artifact',
        targetId: bareArtifactId(artifactId),
      }),
    ),
    orNull(bridge.invoke('library:activity', { artifactId, limit: DETAILS_ACTIVITY_LIMIT })),
    orNull(bridge.invoke('library:threads', { artifactId, limit: DETAILS_THREADS_LIMIT })),
  ]);
  return {
    details: {
      id,
      artifact,
      versions,
      members: members?.ok ? members.data : null,
      activity: activity?.items ?? null,
      threads: threads?.items ?? null,
    },
  };
}

/** The details stand without any of their parts, and say so themselves. */
async function orNull<Answer>(answer: Promise<Answer>): Promise<Answer | null> {
  try {
    return await answer;
  } catch {
    return null;
  }
}
