import type { LoadEvent } from '@sveltejs/kit';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { collab } from '#lib/collab/area.ts';
import { depArtifact, DEP_SHARED_WITH_ME } from '#lib/core/loadKeys.ts';
import { EDIT } from '#lib/core/routes/library.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { files } from '#lib/files/area.ts';
import { bringKindNames } from './kindNames.ts';
import { loadArtifactView, type ArtifactView } from './loadArtifactView.ts';

/** The load of a page that shows one artefact. */
export async function loadArtifactRoute(
  id: string,
  { url, fetch, depends }: Pick<LoadEvent, 'url' | 'fetch' | 'depends'>,
): Promise<ArtifactView> {
  depends(depArtifact(bareArtifactId(id)), DEP_SHARED_WITH_ME);
  const version = Number(url.searchParams.get('version')) || null;
  const [view] = await Promise.all([
    loadArtifactView(id, { fetch, version, turns: url.searchParams.has(EDIT) }),
    bringKindNames(),
    bringTexts(files.texts, collab.texts),
  ]);
  return view;
}
