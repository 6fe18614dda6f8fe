import type { VideoClip } from '../project/project.ts';

/** Writes a clip into its track, a little each time, and tells up to which second of the new film. */
export type ClipWriter = (clip: VideoClip) => AsyncGenerator<number, void>;

/**
 * Has all tracks written side by side, and tells how far they are on average. Whichever is furthest behind goes
 * on: what one is ahead of the others would have to wait in memory.
 */
export async function* inStep(
  writers: readonly ClipWriter[],
  clip: VideoClip,
): AsyncGenerator<number, void> {
  const tracks = writers.map((write) => ({ writing: write(clip), at: clip.timelineStart }));
  const open = new Set(tracks);
  try {
    while (open.size > 0) {
      const behind = [...open].reduce((one, other) => (other.at < one.at ? other : one));
      const { value, done } = await behind.writing.next();
      if (done) open.delete(behind);
      else behind.at = value;
      yield tracks.reduce((sum, { at }) => sum + at, 0) / tracks.length;
    }
  } finally {
    await Promise.all([...open].map(({ writing }) => writing.return()));
  }
}
