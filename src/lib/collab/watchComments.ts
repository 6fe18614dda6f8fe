import { isReconnectReady, onLive } from '#lib/bridge/live/hub.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';

/** Calls when something was said about an artefact, or may have been while nobody heard; answers how to stop. */
export function watchComments(artifactId: string, changed: () => void): () => void {
  const id = bareArtifactId(artifactId);
  const stops = [
    onLive('comments.changed', (event) => {
      if (event.artifactId === id) changed();
    }),
    onLive(['live.ready', 'resync'], (event) => {
      if (event.type === 'resync' || isReconnectReady(event)) changed();
    }),
  ];
  return () => stops.forEach((stop) => stop());
}
