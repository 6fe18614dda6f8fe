import { invalidate } from '$app/navigation';
import { toast } from '@dovrane/ui';
import { getBridge } from '#lib/bridge/access/getBridge.ts';
import { failureText } from '#lib/bridge/failures/failureText.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { depArtifact } from '#lib/core/loadKeys.ts';

/** Gives an artefact another name, which the page then shows. Rejects when it keeps the old one. */
export async function renameArtifact(artifactId: string, title: string): Promise<void> {
  await getBridge().invoke('artifact:rename', { artifactId, title });
  await invalidate(depArtifact(bareArtifactId(artifactId)), true);
}

/** The same from the bar above it, where somebody goes on meanwhile. */
export async function renameOpen(artifactId: string, title: string): Promise<void> {
  try {
    await renameArtifact(artifactId, title);
  } catch (failure) {
    toast(failureText(failure), 'bad');
  }
}
