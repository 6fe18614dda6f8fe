import type { Attachment } from 'svelte/attachments';
import type { ElementEvent, GameRuntime } from '../presentationState.svelte.ts';

/** In seconds of the film. */
const TOLD_EVERY = 0.25;

/** Tells whoever plays the slide how a film or a sound goes on, and does what `dv:playback` says. */
export function playedMedia(
  objectId: string,
  runtime: GameRuntime | undefined,
): Attachment<HTMLMediaElement> {
  return (media) => {
    const left = new AbortController();
    const { signal } = left;
    const tell = (event: ElementEvent, detail?: Record<string, number>) =>
      runtime?.dispatchElementEvent(objectId, event, detail);

    media.addEventListener('play', () => tell('media.play'), { signal });
    media.addEventListener('pause', () => tell('media.pause'), { signal });
    media.addEventListener('ended', () => tell('media.ended'), { signal });

    let told = -1;
    const tellTime = () => {
      const { currentTime, duration } = media;
      if (Math.abs(currentTime - told) < TOLD_EVERY) return;
      told = currentTime;
      tell('media.time', { currentTime, duration });
      if (Number.isFinite(duration) && duration > 0) {
        tell('media.percent', { currentTime, duration, percent: currentTime / duration });
      }
    };
    media.addEventListener('timeupdate', tellTime, { signal });

    const obey = (event: Event) => {
      const { id, command } = detailOf(event);
      if (id !== media.closest<HTMLElement>('[data-object-id]')?.dataset['objectId']) return;
      // Browsers let nothing sound before the person has pressed something; they can press play.
      if (command === 'play') void media.play().catch(() => {});
      if (command === 'pause' || command === 'stop') media.pause();
      if (command === 'stop') media.currentTime = 0;
    };
    addEventListener('dv:playback', obey, { signal });
    return () => left.abort();
  };
}

/** Whom a command on the window is for, and what it says. */
export function detailOf(event: Event): { id?: unknown; command?: unknown } {
  const detail: unknown = event instanceof CustomEvent ? event.detail : undefined;
  return typeof detail === 'object' && detail !== null ? detail : {};
}
