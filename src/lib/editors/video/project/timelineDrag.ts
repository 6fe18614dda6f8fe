import { clipEnd, clipLength, normalised, placeClip } from './clips.ts';
import { SHORTEST, type VideoClip, type VideoOverlay } from './project.ts';

/** A clip or an overlay that the pointer has taken hold of. */
export interface TimelineDrag {
  kind: 'clip' | 'overlay';
  id: string;
  mode: 'move' | 'resize-l' | 'resize-r';
  /** Where the pointer took hold, in pixels of the page. */
  startX: number;
  /** What is dragged, as it was then, in seconds. */
  startVal: number;
  /** The overlay's end then, for a move. */
  secondVal?: number;
}

type Held = Pick<TimelineDrag, 'id' | 'mode'>;

/** What a pointer drags of a clip: its place, or where it begins or ends in the film. */
export function heldOfClip(clip: VideoClip, mode: TimelineDrag['mode']): number {
  if (mode === 'move') return clip.timelineStart;
  return mode === 'resize-l' ? clip.sourceStart : clip.sourceEnd;
}

/** The clips after one was dragged there; no clip goes on after the end of the film. */
export function dragClip(
  clips: readonly VideoClip[],
  { id, mode }: Held,
  value: number,
  sourceDuration = Infinity,
): VideoClip[] {
  if (mode === 'move') return placeClip(clips, id, Math.max(0, value));
  const ends = (clip: VideoClip): Partial<VideoClip> =>
    mode === 'resize-l'
      ? { sourceStart: between(value, 0, clip.sourceEnd - SHORTEST) }
      : { sourceEnd: between(value, clip.sourceStart + SHORTEST, sourceDuration) };
  return normalised(clips.map((clip) => (clip.id === id ? { ...clip, ...ends(clip) } : clip)));
}

export function dragOverlay(
  overlays: readonly VideoOverlay[],
  { id, mode, startVal, secondVal }: Held & Partial<TimelineDrag>,
  value: number,
): VideoOverlay[] {
  const ends = ({ start, end }: VideoOverlay): { start?: number; end?: number } => {
    if (mode === 'resize-l') return { start: between(value, 0, end - SHORTEST) };
    if (mode === 'resize-r') return { end: Math.max(start + SHORTEST, value) };
    const from = Math.max(0, value);
    return { start: from, end: from + ((secondVal ?? end) - (startVal ?? start)) };
  };
  return overlays.map((one) => (one.id === id ? { ...one, ...ends(one) } : one));
}

const between = (value: number, least: number, most: number) =>
  Math.max(least, Math.min(value, most));

interface Snapping {
  clips: readonly VideoClip[];
  overlays: readonly VideoOverlay[];
  playhead: number;
  /** From how far an edge attracts, in seconds. */
  reach: number;
}

/** The value at which an edge of what is dragged meets another edge or the playhead, if one is near. */
export function snapped(drag: TimelineDrag, value: number, around: Snapping): number {
  const edges = [around.playhead, 0];
  for (const clip of around.clips) {
    if (clip.id !== drag.id) edges.push(clip.timelineStart, clipEnd(clip));
  }
  for (const { id, start, end } of around.overlays) if (id !== drag.id) edges.push(start, end);
  let best = { distance: around.reach, value };
  for (const offset of edgesHeld(drag, around.clips)) {
    for (const edge of edges) {
      const distance = Math.abs(edge - (value + offset));
      if (distance <= best.distance) best = { distance, value: edge - offset };
    }
  }
  return best.value;
}

/** How far the edges that move lie from the dragged value, on the timeline. */
function edgesHeld(drag: TimelineDrag, clips: readonly VideoClip[]): number[] {
  if (drag.kind === 'overlay') {
    return drag.mode === 'move' ? [0, (drag.secondVal ?? drag.startVal) - drag.startVal] : [0];
  }
  const clip = clips.find(({ id }) => id === drag.id);
  if (!clip) return [];
  if (drag.mode === 'move') return [0, clipLength(clip)];
  return [clip.timelineStart - clip.sourceStart];
}
