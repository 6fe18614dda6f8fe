import { bringKindNames } from '#lib/artifacts/kindNames.ts';
import type { LibrarySource } from '#lib/area/librarySource.ts';
import { DEP_SHARED_UNSEEN } from '#lib/core/loadKeys.ts';
import { bringTexts } from '#lib/core/translate.svelte.ts';
import { PATIENCE_MS, within } from '#lib/core/within.ts';
import { library } from './area.ts';
import { loadArtifactDetails, type ArtifactDetails, type DetailsLoad } from './artifactDetails.ts';
import { librarySources } from './librarySources.ts';
import { readSharedUnseen } from './sharedUnseen.svelte.ts';

export interface LibraryFrameData {
  /** What stands beside the list of the page. */
  details: ArtifactDetails | null;
  sources: readonly LibrarySource[];
}

/** What all pages of the library share. */
export async function loadLibraryFrame(load: DetailsLoad): Promise<LibraryFrameData> {
  load.depends(DEP_SHARED_UNSEEN);
  const [{ details }, sources] = await Promise.all([
    loadArtifactDetails(load),
    librarySources(),
    bringTexts(library.texts),
    bringKindNames(),
    within(PATIENCE_MS, readSharedUnseen(load.fetch)),
  ]);
  return { details, sources };
}
