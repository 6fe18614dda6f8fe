import { isReconnectReady, onLive } from '#lib/bridge/live/hub.ts';
import { splitArtifactLocator } from '#lib/bridge/wire/artifactAddresses.ts';
import { bareArtifactId } from '#lib/bridge/wire/identifiers.ts';

/** A file of a thread's workspace, as the service names it, or the locator of a file of an artefact. */
export interface FilePlace {
  threadId: string;
  path: string;
}

/**
 * Calls with the digest of what a file holds now, null when it is gone; and without one when something may have been
 * missed. Answers how to stop.
 */
export function onFileChange(
  { threadId, path }: FilePlace,
  changed: (digest?: string | null) => void,
): () => void {
  const { artifactId } = splitArtifactLocator(path) ?? {};
  const stops = [
    onLive('artifact.changed', (event) => {
      if (artifactId && event.artifactId === bareArtifactId(artifactId)) changed();
    }),
    onLive('thread.file', (event) => {
      if (event.threadId === threadId && event.path === path) changed(event.digest);
    }),
    onLive(['live.ready', 'resync'], (event) => {
      if (event.type === 'resync' || isReconnectReady(event)) changed();
    }),
  ];
  return () => stops.forEach((stop) => stop());
}
