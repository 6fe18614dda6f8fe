import { artifacts } from '#lib/artifacts/area.ts';
import { loadArtifactView } from '#lib/artifacts/loadArtifactView.ts';
import { SAMPLE_NOTES } from '#lib/bridge/wire/sampleMedia.ts';
import { collab } from '#lib/collab/area.ts';
import { depArtifact } from '#lib/core/loadKeys.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import type { PageLoad } from './$types.js';

export const load: PageLoad = async ({ url, fetch, depends }) => {
  depends(depArtifact(SAMPLE_NOTES));
  const version = Number(url.searchParams.get('version')) || null;
  const [{ editor }] = await Promise.all([
    loadArtifactView(SAMPLE_NOTES, { fetch, version }),
    bringTexts(artifacts.texts, collab.texts),
  ]);
  return { editor };
};
