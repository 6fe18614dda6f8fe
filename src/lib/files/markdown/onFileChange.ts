import { isReconnectReady, onLive } from '#lib/bridge/live/hub.ts';

/** A file of a thread's workspace, as the service names it. */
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
  const stops = [
    onLive('thread.file', (event) => {
      if (event.threadId === threadId && event.path === path) changed(event.digest);
    }),
    onLive(['live.ready', 'resync'], (event) => {
      if (event.type === 'resync' || isReconnectReady(event)) changed();
    }),
  ];
  return () => stops.forEach((stop) => stop());
}
