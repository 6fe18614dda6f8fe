import { clipAt, clipEnd, inTimelineOrder, lengthOf } from '../project/clips.ts';
import type { VideoClip } from '../project/project.ts';

type Listener = (time: number) => void;

/** Plays the clips one after the other with the one element that holds their film. */
export interface Playback {
  play(): void;
  pause(): void;
  toggle(): void;
  /** To a time of the timeline. */
  seek(time: number): void;
  currentTime(): number;
  isPlaying(): boolean;
  onTimeChange(listener: Listener): () => void;
  onEnded(listener: Listener): () => void;
  dispose(): void;
}

/** Seeking takes a while, and nobody sees so little. */
const CLOSE = 0.05;
/** Elements round their times. */
const ROUNDING = 0.002;

export function createPlayback(
  film: HTMLVideoElement,
  clipsNow: () => readonly VideoClip[],
): Playback {
  const timeListeners = new Set<Listener>();
  const endListeners = new Set<Listener>();
  const leaving = new AbortController();
  let now = 0;
  let frame = 0;

  const clips = () => inTimelineOrder(clipsNow());
  const tell = (listeners: Set<Listener>) => {
    for (const listener of listeners) listener(now);
  };
  const isPlaying = () => !film.paused && !film.ended;

  function show(sourceTime: number) {
    if (Math.abs(film.currentTime - sourceTime) > CLOSE) film.currentTime = sourceTime;
  }

  /** Reads the clock from the film; where a clip ends, the next one begins. */
  function follow() {
    const clip = clipAt(clips(), now);
    if (!clip || film.seeking) return;
    if (film.currentTime < clip.sourceEnd - ROUNDING && !film.ended) {
      now = Math.max(clip.timelineStart, clip.timelineStart + film.currentTime - clip.sourceStart);
      return tell(timeListeners);
    }
    const next = clipAt(clips(), clipEnd(clip) + 0.001);
    if (next) {
      const stopped = film.ended;
      now = next.timelineStart;
      show(next.sourceStart);
      // The end of the film is the end of a clip, not of what is played.
      if (stopped) void film.play().catch(() => {});
      return tell(timeListeners);
    }
    film.pause();
    now = lengthOf(clips());
    tell(timeListeners);
    tell(endListeners);
  }

  /** The element tells its time four times a second: too seldom to end a clip where it ends. */
  function followClosely() {
    cancelAnimationFrame(frame);
    frame = requestAnimationFrame(() => {
      if (!isPlaying()) return;
      follow();
      followClosely();
    });
  }

  /** The clip at the playhead comes first: others may show the same passage. */
  function findAgain() {
    const time = film.currentTime;
    const holds = (clip: VideoClip | undefined) =>
      clip && clip.sourceStart - CLOSE <= time && time < clip.sourceEnd;
    const atPlayhead = clipAt(clips(), now);
    const clip = holds(atPlayhead) ? atPlayhead : clips().find(holds);
    if (!clip) return;
    const found = Math.max(clip.timelineStart, clip.timelineStart + time - clip.sourceStart);
    if (Math.abs(found - now) > CLOSE) now = found;
    tell(timeListeners);
  }

  const { signal } = leaving;
  film.addEventListener('timeupdate', () => isPlaying() && follow(), { signal });
  film.addEventListener('ended', follow, { signal });
  film.addEventListener('playing', followClosely, { signal });
  film.addEventListener('seeked', () => !isPlaying() && findAgain(), { signal });

  const playback: Playback = {
    play() {
      const [first] = clips();
      if (!first) return;
      const shown = clipAt(clips(), now);
      if (!shown) now = first.timelineStart;
      const clip = shown ?? first;
      show(clip.sourceStart + (now - clip.timelineStart));
      // A browser may refuse, or the film may be taken away meanwhile: it then just stands still.
      void film.play().catch(() => {});
    },
    pause: () => film.pause(),
    toggle: () => (isPlaying() ? playback.pause() : playback.play()),
    seek(time) {
      now = Math.max(0, time);
      const clip = clipAt(clips(), now);
      if (clip) show(clip.sourceStart + (now - clip.timelineStart));
      tell(timeListeners);
    },
    currentTime: () => now,
    isPlaying,
    onTimeChange(listener) {
      timeListeners.add(listener);
      return () => timeListeners.delete(listener);
    },
    onEnded(listener) {
      endListeners.add(listener);
      return () => endListeners.delete(listener);
    },
    dispose() {
      leaving.abort();
      cancelAnimationFrame(frame);
      timeListeners.clear();
      endListeners.clear();
    },
  };
  return playback;
}
