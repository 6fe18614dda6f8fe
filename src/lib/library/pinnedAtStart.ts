import type { StartReading } from '#lib/area/atStart.ts';
import type { ArtifactRecord } from '#lib/artifacts/records.ts';
import { pinnedArtifacts, readPinned } from './pinnedArtifacts.svelte.ts';

export const pinnedAtStart: StartReading<readonly ArtifactRecord[]> = {
  slot: pinnedArtifacts,
  async read(bridge) {
    const pinned = await readPinned(bridge);
    // What shows them then stands with the first page. Most people have none, and do without it.
    if (pinned.length > 0) await import('./PinnedFiles.svelte');
    return pinned;
  },
};
