import { invalidate } from '$app/navigation';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { depArtifact } from '#lib/core/loadKeys.ts';

/** From its own page, which then shows the new title. */
export async function renameArtifact(artifactId: string, title: string): Promise<void> {
  await getBridge().invoke('artifact:rename', { artifactId, title });
  await invalidate(depArtifact(bareArtifactId(artifactId)), true);
}
