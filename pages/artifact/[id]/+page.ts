import { artifacts } from '#lib/artifacts/area.ts';
import { loadArtifactView } from '#lib/artifacts/loadArtifactView.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import { collab } from '#lib/collab/area.ts';
import { depArtifact, DEP_SHARED_WITH_ME } from '#lib/core/loadKeys.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { files } from '#lib/files/area.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = async ({ params: { id }, url, fetch, depends }) => {
  depends(depArtifact(bareArtifactId(id)), DEP_SHARED_WITH_ME);
  const version = Number(url.searchParams.get('version')) || null;
  const [view] = await Promise.all([
    loadArtifactView(id, { fetch, version }),
    bringTexts(artifacts.texts, files.texts, collab.texts),
  ]);
  return view;
};
