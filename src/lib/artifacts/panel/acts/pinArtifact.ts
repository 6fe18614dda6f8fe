import { toast } from '@dovrane/ui';
import { invalidate } from '$app/navigation';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { toBridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { bareArtifactId, type ArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { depArtifact } from '#lib/core/loadKeys.ts';

/** Puts an artefact among the pinned things of the library, or takes it from there. */
export async function pinArtifact(artifactId: ArtifactId, pinned: boolean): Promise<void> {
  const id = bareArtifactId(artifactId);
  try {
    const select = { artifactIds: [id] };
    const { refused } = await getBridge().invoke('library:pinSelection', { select, pinned });
    if (refused.total > 0) throw toBridgeError({ kind: 'not_found', message: '' });
    await invalidate(depArtifact(id), true);
  } catch (failure) {
    toast(failureText(failure), 'bad');
  }
}
