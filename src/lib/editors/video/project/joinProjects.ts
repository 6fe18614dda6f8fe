import { clipLength, normalised } from './clips.ts';
import { followFilm } from './followFilm.ts';
import {
  newId,
  SHORTEST,
  type VideoClip,
  type VideoOverlay,
  type VideoProject,
} from './project.ts';

type Clips = readonly VideoClip[];

/**
 * Joins what was made of one film in two places since both had `base`, which is null while none was stored: what either
 * cut out stays out. Where both changed the same thing, `ours` holds.
 */
export function joinProjects(
  base: VideoProject | null,
  ours: VideoProject,
  theirs: VideoProject,
): VideoProject {
  const before = base ?? untouched(theirs);
  // Who only cut passages out leaves their order to the other side.
  const [leading, other] =
    onlyCut(ours.clips, before.clips) && !onlyCut(theirs.clips, before.clips)
      ? [theirs, ours]
      : [ours, theirs];
  const clips = withCutsOf(other.clips, leading.clips, before.clips);
  const isOurs = !isSame(ours.subtitles, before.subtitles);
  const isNew = isOurs || !isSame(theirs.subtitles, before.subtitles);
  /** Where the things over the film belong now. Subtitles that were made anew replace all others. */
  const over = (project: VideoProject, hasSubtitles: boolean) => {
    // The clips of the others are cut elsewhere, whatever their ids say.
    const nameless = project.clips.map((clip) => ({ ...clip, id: '' }));
    const from = project === leading ? project.clips : nameless;
    const overlays = followFilm(project.overlays, from, clips);
    return overlays.filter(({ id }) => hasSubtitles || !isNew || !id.startsWith('ov_sub'));
  };
  const overlays = joinOverlays(over(before, false), over(ours, isOurs), over(theirs, !isOurs));
  const { subtitles } = isOurs ? ours : theirs;
  return { ...theirs, src: ours.src, clips, overlays, ...(subtitles && { subtitles }) };
}

/** The film as it is, with which every project begins. */
const untouched = ({ src, sourceDuration }: VideoProject): VideoProject => ({
  src,
  sourceDuration,
  clips: [{ id: '', sourceStart: 0, sourceEnd: sourceDuration, timelineStart: 0 }],
  overlays: [],
});

const onlyCut = (clips: Clips, base: Clips) =>
  isSame(spans(withCutsOf(clips, base, base)), spans(clips));

const spans = (clips: Clips) => clips.map(({ sourceStart, sourceEnd }) => [sourceStart, sourceEnd]);

/** Cuts `clips` where `others` were cut since `base`, and leaves out what those no longer show. */
function withCutsOf(others: Clips, clips: Clips, base: Clips): VideoClip[] {
  const known = new Set(spans(base).flat());
  const cuts = spans(others)
    .flat()
    .filter((time) => !known.has(time))
    .toSorted((one, other) => one - other);
  const pieces = clips.flatMap((clip) => {
    const { sourceStart: from, sourceEnd: to } = clip;
    const within = cuts.filter((time) => time - from >= SHORTEST && to - time >= SHORTEST);
    const ends = [...new Set(within), to];
    return ends.map((sourceEnd, index) => ({
      ...clip,
      ...(index > 0 && { id: newId('clip') }),
      sourceStart: ends[index - 1] ?? from,
      sourceEnd,
    }));
  });
  return normalised(
    pieces.filter((piece) => {
      const middle = piece.sourceStart + clipLength(piece) / 2;
      return shows(others, middle) || !shows(base, middle);
    }),
  );
}

const shows = (clips: Clips, time: number) =>
  clips.some(({ sourceStart, sourceEnd }) => sourceStart <= time && time < sourceEnd);

function joinOverlays(
  base: readonly VideoOverlay[],
  ours: readonly VideoOverlay[],
  theirs: readonly VideoOverlay[],
): VideoOverlay[] {
  const ids = new Set([...theirs, ...ours].map(({ id }) => id));
  return [...ids].flatMap((id) => {
    const [was, our, their] = [base, ours, theirs].map((all) => all.find((one) => one.id === id));
    if (isSame(our, was)) return their ?? [];
    // What one side took away while the other went on with it stays.
    return our ?? (isSame(their, was) ? [] : (their ?? []));
  });
}

/** Whether two records say the same, whatever the order of their members; times may differ by a rounding. */
const isSame = (one: unknown, other: unknown) => written(one) === written(other);

const written = (value: unknown) =>
  JSON.stringify(value, (_, part: unknown) => {
    if (typeof part === 'number') return Math.round(part * 10_000) / 10_000;
    if (typeof part !== 'object' || part === null || Array.isArray(part)) return part;
    return Object.fromEntries(Object.entries(part).toSorted(([a], [b]) => (a < b ? -1 : 1)));
  });
