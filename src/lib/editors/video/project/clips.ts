import { newId, type VideoClip } from './project.ts';

export const clipLength = ({ sourceStart, sourceEnd }: VideoClip) => sourceEnd - sourceStart;
export const clipEnd = (clip: VideoClip) => clip.timelineStart + clipLength(clip);

/** How long the film is that the clips make. */
export const lengthOf = (clips: readonly VideoClip[]) => Math.max(0, ...clips.map(clipEnd));

export const inTimelineOrder = (clips: readonly VideoClip[]) =>
  clips.toSorted((one, other) => one.timelineStart - other.timelineStart);

/** The clips in the given order, each where the one before ends. */
export function normalised(clips: readonly VideoClip[]): VideoClip[] {
  let timelineStart = 0;
  return clips.map((clip) => {
    const placed = clip.timelineStart === timelineStart ? clip : { ...clip, timelineStart };
    timelineStart = clipEnd(placed);
    return placed;
  });
}

export function clipAt(clips: readonly VideoClip[], time: number): VideoClip | undefined {
  return clips.find((clip) => clip.timelineStart <= time && time < clipEnd(clip));
}

/** A cut closer to an end of the clip would leave a scrap. */
const SCRAP = 0.05;

/** Cuts a clip in two at a time of the timeline; answers the right part, unless nothing was to be cut. */
export function splitClip(
  clips: readonly VideoClip[],
  id: string | undefined,
  time: number,
): { clips: VideoClip[]; right: VideoClip } | undefined {
  const index = clips.findIndex((clip) => clip.id === id);
  const clip = clips[index];
  if (!clip) return undefined;
  const cut = clip.sourceStart + (time - clip.timelineStart);
  if (cut - clip.sourceStart <= SCRAP || clip.sourceEnd - cut <= SCRAP) return undefined;
  const left = { ...clip, sourceEnd: cut };
  const right = { ...clip, id: newId('clip'), sourceStart: cut, timelineStart: clipEnd(left) };
  return { clips: normalised(clips.toSpliced(index, 1, left, right)), right };
}

/** Puts a clip where it would begin at this time; it changes places with one as it passes its middle. */
export function placeClip(clips: readonly VideoClip[], id: string, start: number): VideoClip[] {
  const clip = clips.find((one) => one.id === id);
  if (!clip) return [...clips];
  const others = normalised(inTimelineOrder(clips.filter((one) => one !== clip)));
  const passed = others.filter((one) => one.timelineStart + clipLength(one) / 2 < start).length;
  return normalised(others.toSpliced(passed, 0, clip));
}

/** The same by one place, without a pointer. */
export function shiftClip(clips: readonly VideoClip[], id: string, by: -1 | 1): VideoClip[] {
  const from = clips.findIndex((clip) => clip.id === id);
  const clip = clips[from];
  const to = from + by;
  if (!clip || to < 0 || to >= clips.length) return [...clips];
  return normalised(clips.toSpliced(from, 1).toSpliced(to, 0, clip));
}
