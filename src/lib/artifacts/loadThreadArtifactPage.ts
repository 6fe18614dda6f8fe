import type { LoadEvent } from '@sveltejs/kit';
import { findArtifactViews } from '#lib/area/artifactViews.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { collab } from '#lib/collab/area.ts';
import { depArtifact, DEP_SHARED_WITH_ME } from '#lib/core/loadKeys.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { files } from '#lib/files/area.ts';
import { bringKindNames } from './kindNames.ts';
import { loadArtifactPage, type ArtifactPageLoad } from './loadArtifactPage.ts';

/** An artefact beside a conversation. */
export async function loadThreadArtifactPage(
  threadId: string,
  artifactId: string,
  { fetch, depends }: Pick<LoadEvent, 'fetch' | 'depends'>,
): Promise<ArtifactPageLoad> {
  depends(depArtifact(bareArtifactId(artifactId)), DEP_SHARED_WITH_ME);
  const [found] = await Promise.all([
    loadArtifactPage(artifactId, fetch, 'sentence', { threadId }),
    findArtifactViews(),
    bringKindNames(),
    bringTexts(files.texts, collab.texts),
  ]);
  return found;
}
