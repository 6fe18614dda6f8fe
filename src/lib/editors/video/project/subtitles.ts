import { clipEnd, inTimelineOrder } from './clips.ts';
import { newId, SHORTEST, type TextOverlay, type VideoProject } from './project.ts';

type Segment = NonNullable<VideoProject['subtitles']>[number];

const LOOK = { x: 0.1, y: 0.85, w: 0.8, h: 0.1, color: '#ffffff', background: '#0a0a0a' };

/** Puts what is said in the film under its pictures, in place of earlier subtitles. */
export function withSubtitles(project: VideoProject, segments: readonly Segment[]): VideoProject {
  const others = project.overlays.filter(({ id }) => !id.startsWith('ov_sub'));
  const subtitles = segments.flatMap((segment) => shownTimes(project, segment));
  return { ...project, overlays: [...others, ...subtitles], subtitles: [...segments] };
}

/** Words of a passage that was cut out are not shown, and those of one that is shown twice are, twice. */
function shownTimes({ clips }: VideoProject, { start, end, text }: Segment): TextOverlay[] {
  const spans: { start: number; end: number }[] = [];
  for (const clip of inTimelineOrder(clips)) {
    const shift = clip.timelineStart - clip.sourceStart;
    const from = Math.max(start + shift, clip.timelineStart);
    const to = Math.min(end + shift, clipEnd(clip));
    const last = spans.at(-1);
    // A cut through a sentence, with nothing taken out, leaves it whole.
    if (last && to > from && Math.abs(last.end - from) < 0.001) last.end = to;
    else if (to - from >= SHORTEST) spans.push({ start: from, end: to });
  }
  return spans.map((span) => ({
    id: newId('ov_sub'),
    kind: 'text',
    ...span,
    ...LOOK,
    fontSize: 22,
    text,
  }));
}
