import { expect, test } from 'vitest';
import { VideoEditing } from './editing.svelte.ts';
import { clipEnd } from './project/clips.ts';
import type { VideoClip, VideoOverlay } from './project/project.ts';
import { withSubtitles } from './project/subtitles.ts';
import { dragClip, dragOverlay, snapped } from './project/timelineDrag.ts';

const words = { text: 'Title', question: '?', choices: ['A', 'B'], file: 'File', zone: 'Zone' };
const zone = (id: string, start: number, end: number): VideoOverlay => {
  const place = { x: 0.9, y: 0.5, w: 0.1, h: 0.1 };
  return { id, kind: 'zone', start, end, ...place, label: id, variant: 'outline' };
};

/** A film of ten seconds, cut at these times. */
function cutAt(...times: number[]) {
  const ends = [0, ...times, 10];
  const clips = times.concat(10).map((end, index): VideoClip => {
    const start = ends[index] ?? 0;
    return { id: 'abcd'[index] ?? '', sourceStart: start, sourceEnd: end, timelineStart: start };
  });
  let project = { src: '/film', sourceDuration: 10, clips, overlays: [] as VideoOverlay[] };
  return new VideoEditing(
    () => project,
    (next) => (project = next),
  );
}

/** Each clip as what it shows of the film; they follow one another without a gap. */
function passages({ project: { clips } }: VideoEditing) {
  let end = 0;
  for (const clip of clips) {
    expect(clip.timelineStart).toBeCloseTo(end);
    end = clipEnd(clip);
  }
  return clips.map(({ sourceStart, sourceEnd }) => [sourceStart, sourceEnd]);
}
const overlays = ({ project }: VideoEditing) =>
  project.overlays.map(({ id, start, end }) => [id, start, end]);

test.each([
  [0.04, [[0, 10]]],
  [9.96, [[0, 10]]],
  [
    4,
    [
      [0, 4],
      [4, 10],
    ],
  ],
])('a cut at %d seconds leaves no scraps', (time, shown) => {
  const editing = cutAt();
  editing.playhead = time;
  editing.split();
  expect(passages(editing)).toEqual(shown);
});

test('a pause is taken out and passages change places, and what lies over them goes along', () => {
  const editing = cutAt(4, 6);
  editing.changeOverlays([
    zone('a', 1, 2),
    zone('pause', 4, 6),
    zone('over', 3, 7),
    zone('c', 8, 9),
  ]);
  editing.choose('clip', 'b');
  editing.remove();
  expect(overlays(editing)).toEqual([
    ['a', 1, 2],
    ['over', 3, 5],
    ['c', 6, 7],
  ]);
  editing.changeClips(dragClip(editing.project.clips, { id: 'c', mode: 'move' }, 1.5));
  expect(passages(editing)).toEqual([
    [6, 10],
    [0, 4],
  ]);
  expect(overlays(editing)).toEqual([
    ['a', 5, 6],
    ['over', 7, 8],
    ['c', 2, 3],
  ]);
  editing.undo();
  editing.undo();
  expect(overlays(editing)).toHaveLength(4);
  editing.redo();
  expect(overlays(editing)).toHaveLength(3);
});

test('one pull at an edge is one step back, and what it gives back is as before', () => {
  const editing = cutAt();
  editing.changeOverlays([zone('late', 8, 9)]);
  const { clips } = editing.project;
  const act = {};
  const pull = (value: number) =>
    editing.changeClips(dragClip(clips, { id: 'a', mode: 'resize-r' }, value, 10), act);
  pull(3);
  expect(overlays(editing)).toEqual([]);
  pull(25);
  expect(passages(editing)).toEqual([[0, 10]]);
  expect(overlays(editing)).toEqual([['late', 8, 9]]);
  pull(-1);
  expect(passages(editing)).toEqual([[0, 0.1]]);
  editing.undo();
  expect(passages(editing)).toEqual([[0, 10]]);
});

test('an overlay keeps its length as it moves, and meets the edges that are near', () => {
  const drag = {
    kind: 'overlay',
    id: 'x',
    mode: 'move',
    startX: 0,
    startVal: 2,
    secondVal: 5,
  } as const;
  const around = { clips: cutAt(4).project.clips, overlays: [], playhead: 9, reach: 0.2 };
  expect(snapped(drag, 1.1, around)).toBe(1);
  expect(snapped(drag, 5.9, around)).toBe(6);
  expect(snapped(drag, 2.5, around)).toBe(2.5);
  const [moved] = dragOverlay([zone('x', 2, 5)], drag, -3);
  expect([moved?.start, moved?.end]).toEqual([0, 3]);
  const [short] = dragOverlay([zone('x', 2, 5)], { id: 'x', mode: 'resize-l' }, 9);
  expect(short?.start).toBe(4.9);
});

test('something new ends with the film, and a copy stands aside', () => {
  const editing = cutAt();
  editing.playhead = 8;
  editing.add('text', words);
  expect(editing.overlay).toMatchObject({ kind: 'text', start: 8, end: 10, text: 'Title' });
  editing.changeOverlays([zone('long', 0, 12)]);
  editing.choose('overlay', 'long');
  editing.duplicate();
  expect(editing.overlay).toMatchObject({ start: 0, end: 12, x: 0.92, y: 0.54 });
  editing.choose('clip', 'a');
  editing.copy();
  editing.paste();
  expect(passages(editing)).toEqual([
    [0, 10],
    [0, 10],
  ]);
});

test('subtitles stand under the pictures that are left, in place of earlier ones', () => {
  const editing = cutAt(4, 6);
  editing.changeOverlays([zone('mine', 0, 1)]);
  editing.choose('clip', 'b');
  editing.remove();
  const said = [
    { start: 1, end: 3, text: 'one' },
    { start: 4.5, end: 5.5, text: 'cut out' },
    { start: 5, end: 7, text: 'half' },
  ];
  const once = withSubtitles(editing.project, said);
  const twice = withSubtitles(once, said);
  expect(twice.overlays.map(({ start, end }) => [start, end])).toEqual([
    [0, 1],
    [1, 3],
    [4, 5],
  ]);
});
