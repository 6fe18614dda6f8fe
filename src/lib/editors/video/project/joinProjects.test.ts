import { expect, test } from 'vitest';
import { normalised } from './clips.ts';
import { joinProjects } from './joinProjects.ts';
import type { VideoOverlay, VideoProject } from './project.ts';

type Span = [from: number, to: number];

/** A film of 60 seconds, of which these passages are shown. */
function film(passages: Span[], ...overlays: VideoOverlay[]): VideoProject {
  const clips = passages.map(([sourceStart, sourceEnd], index) => {
    // The first part of a clip that is cut keeps its id.
    return {
      id: index === 0 ? 'a' : crypto.randomUUID(),
      sourceStart,
      sourceEnd,
      timelineStart: 0,
    };
  });
  return { src: '/film', sourceDuration: 60, clips: normalised(clips), overlays };
}
const zone = (id: string, start: number, label = id): VideoOverlay => {
  const place = { x: 0.9, y: 0.5, w: 0.1, h: 0.1 };
  return { id, kind: 'zone', start, end: start + 2, ...place, label, variant: 'outline' };
};
const passages = ({ clips }: VideoProject) =>
  clips.map(({ sourceStart, sourceEnd }) => [sourceStart, sourceEnd]);

const whole: Span[] = [[0, 60]];
const opening: Span[] = [[5, 60]];
const middle: Span[] = [[0, 20], [30, 60]]; // prettier-ignore
const swapped: Span[] = [[40, 60], [0, 40]]; // prettier-ignore

test.each<[string, Span[], Span[], Span[]]>([
  ['two cuts', opening, middle, [[5, 20], [30, 60]]], // prettier-ignore
  ['a cut, and passages that changed places', middle, swapped, [[40, 60], [0, 20], [30, 40]]], // prettier-ignore
  ['one cut that both made', middle, [[0, 25], [35, 60]], [[0, 20], [35, 60]]], // prettier-ignore
  ['a cut, and nothing', opening, whole, opening],
])('%s are joined, whoever comes first', (_, ours, theirs, joined) => {
  for (const base of [film(whole), null]) {
    expect(passages(joinProjects(base, film(ours), film(theirs)))).toEqual(joined);
    expect(passages(joinProjects(base, film(theirs), film(ours)))).toEqual(joined);
  }
});

test('what lies over the film comes from both, where its pictures are now', () => {
  const base = film(whole, zone('kept', 50), zone('gone', 10), zone('renamed', 12));
  // The first five seconds are gone here, and so all begins earlier.
  const ours = film(opening, zone('kept', 45), zone('renamed', 7, 'Sea'), zone('ours', 35));
  const untouched = [zone('kept', 40), zone('gone', 10), zone('renamed', 12)];
  const theirs = film(middle, ...untouched, zone('theirs', 15));
  const joined = joinProjects(base, ours, theirs).overlays.map((one) => [one.id, one.start]);
  expect(Object.fromEntries(joined)).toEqual({ kept: 35, renamed: 7, ours: 25, theirs: 10 });
  const words = joinProjects(base, theirs, ours).overlays.map((one) => 'label' in one && one.label);
  expect(words).toContain('Sea');
});

test('subtitles that were made anew are there once', () => {
  const said = (text: string) => [{ start: 1, end: 3, text }];
  const base = { ...film(whole, zone('ov_sub1', 1)), subtitles: said('one') };
  const ours = { ...film(whole, zone('ov_sub2', 1)), subtitles: said('two') };
  const theirs = { ...film(whole, zone('ov_sub3', 1)), subtitles: said('three') };
  for (const other of [base, theirs]) {
    expect(joinProjects(base, ours, other)).toMatchObject({
      subtitles: said('two'),
      overlays: [{ id: 'ov_sub2' }],
    });
  }
  expect(joinProjects(base, base, theirs).overlays).toMatchObject([{ id: 'ov_sub3' }]);
});
