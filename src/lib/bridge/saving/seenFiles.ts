import type { ApiClient } from '../api/webApiClient.ts';
import { bareArtifactId, type ArtifactId } from '../wire/identifiers.ts';

/** The digests of files as each bridge has last read or written them. */
const seen = new WeakMap<Pick<ApiClient, 'get'>, Map<string, string>>();

const keyOf = (artifactId: ArtifactId, path: string) => `${bareArtifactId(artifactId)}/${path}`;

/** Remembers what a file of an artefact was, for a write that stands on it. */
export function noteFile(
  client: Pick<ApiClient, 'get'>,
  artifactId: ArtifactId,
  path: string,
  etag: string,
): void {
  const files = seen.get(client) ?? new Map<string, string>();
  seen.set(client, files.set(keyOf(artifactId, path), etag));
}

/** Undefined for a file that this bridge has never seen. */
export const seenFile = (client: Pick<ApiClient, 'get'>, artifactId: ArtifactId, path: string) =>
  seen.get(client)?.get(keyOf(artifactId, path));
