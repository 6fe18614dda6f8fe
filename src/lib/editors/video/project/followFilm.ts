import { clipEnd, lengthOf } from './clips.ts';
import { SHORTEST, type VideoClip, type VideoOverlay } from './project.ts';

/**
 * A title or a marked zone belongs to the pictures beneath it: it moves with them when passages change
 * places, and goes when they do. So subtitles still fit after a cut.
 */
export function followFilm(
  overlays: readonly VideoOverlay[],
  before: readonly VideoClip[],
  after: readonly VideoClip[],
): VideoOverlay[] {
  const end = lengthOf(before);
  return overlays.flatMap((overlay) => {
    if (overlay.start >= end) return [overlay];
    const [first, ...others] = before.flatMap((clip) => whereNow(overlay, clip, before, after));
    if (!first) return [];
    // What lay over two passages that are apart now stays with the first.
    let stops = first.end;
    for (const next of others) if (Math.abs(next.start - stops) < 0.001) stops = next.end;
    if (overlay.end > end) stops += overlay.end - end;
    if (stops - first.start < SHORTEST / 2) return [];
    const same = near(first.start, overlay.start) && near(stops, overlay.end);
    return [same ? overlay : { ...overlay, start: first.start, end: stops }];
  });
}

const near = (one: number, other: number) => Math.abs(one - other) < 1e-6;

/** When the pictures are shown now that an overlay shares with a clip. */
function whereNow(
  { start, end }: VideoOverlay,
  clip: VideoClip,
  before: readonly VideoClip[],
  after: readonly VideoClip[],
): { start: number; end: number }[] {
  const from = Math.max(start, clip.timelineStart) - clip.timelineStart + clip.sourceStart;
  const to = Math.min(end, clipEnd(clip)) - clip.timelineStart + clip.sourceStart;
  // A clip that was cut in two goes on under a new id.
  const heirs = after.filter(({ id }) => id === clip.id || !before.some((one) => one.id === id));
  return heirs.flatMap((heir) => {
    const first = Math.max(from, heir.sourceStart);
    const last = Math.min(to, heir.sourceEnd);
    const shift = heir.timelineStart - heir.sourceStart;
    return last - first > 1e-6 ? [{ start: first + shift, end: last + shift }] : [];
  });
}
