import { untrack } from 'svelte';
import type { BlockContext } from '../context/blockContext.ts';
import { suspendStore } from './suspendStore.svelte.ts';

// In seconds.
/** Who has hardly begun begins anew. */
export const MEDIA_RESUME_MIN_SECONDS = 5;
export const MEDIA_SAVE_STEP_SECONDS = 5;
/** Who stops so near the end has seen it all. */
export const MEDIA_END_MARGIN_SECONDS = 10;

/** Names what plays by its place in the lesson; "" for a block that stands in none. */
export const mediaKeyOf = (
  { sectionIndex, blockIndex, inert }: BlockContext,
  kind: 'video' | 'audio',
): string =>
  inert || sectionIndex === undefined || blockIndex === undefined
    ? ''
    : `${sectionIndex}-${blockIndex}-${kind}`;

/** Takes a film or a sound up where its learner left it, and remembers where that is. Without a key it does neither. */
export function trackMediaProgress(element: HTMLMediaElement, key: string): () => void {
  let lastSaved = 0;

  const listeners = {
    loadedmetadata() {
      const saved = suspendStore.getMedia(key);
      if (saved === null) return;
      const { duration } = element;
      if (Number.isFinite(duration) && saved > duration - MEDIA_END_MARGIN_SECONDS)
        return suspendStore.clearMedia(key);
      try {
        element.currentTime = saved;
      } catch {
        // Then it begins where the browser lets it.
      }
    },
    timeupdate() {
      const { currentTime: time } = element;
      if (time < MEDIA_RESUME_MIN_SECONDS || time - lastSaved < MEDIA_SAVE_STEP_SECONDS) return;
      lastSaved = time;
      suspendStore.setMedia(key, time);
    },
    pause() {
      if (element.currentTime >= MEDIA_RESUME_MIN_SECONDS)
        suspendStore.setMedia(key, element.currentTime);
    },
    ended: () => suspendStore.clearMedia(key),
  };

  if (!key) return () => {};
  for (const [news, listener] of Object.entries(listeners))
    element.addEventListener(news, listener);
  if (element.readyState >= HTMLMediaElement.HAVE_METADATA || element.duration > 0)
    untrack(listeners.loadedmetadata);
  return () => {
    for (const [news, listener] of Object.entries(listeners))
      element.removeEventListener(news, listener);
  };
}
