import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';
import type { ArtifactWriting } from '#lib/runs/artifactWriting.ts';
import type { OpenThread } from './workspace/openThread.svelte.ts';
import { threadOfPage } from './workspace/threadsOfPage.ts';

/** What agents of a conversation write, and have written, the oldest first. What was broken off is none. */
export function writingsIn(thread: OpenThread): ArtifactWriting[] {
  // The rows themselves cannot be followed; what is drawn of them can.
  void thread.drawn.entries;
  return [...thread.drawn.feed.all()]
    .flatMap((row) => {
      const writing = row.kind === 'flow' ? row.writing : undefined;
      const goesOn = row.kind === 'flow' && row.live;
      return writing && (goesOn || writing.phase !== 'writing')
        ? { writing, at: row.timestamp }
        : [];
    })
    .toSorted((one, other) => one.at - other.at)
    .map(({ writing }) => writing);
}

/** What was written last into an artefact. */
export function writingOf(threadId: string, artifactId: string): ArtifactWriting | null {
  const id = bareArtifactId(artifactId);
  const all = writingsIn(threadOfPage(threadId));
  return all.findLast((writing) => bareArtifactId(writing.artifactId) === id) ?? null;
}
