import { describe, expect, it } from 'vitest';
import { resolveBoardAnchor } from './boardAnchor.ts';
import { joinScenes } from './joinScenes.ts';
import { readDvgScene, type SceneRead } from './readScene.ts';
import type { EditedScene } from './scene.ts';
import { writeDvgScene } from './writeScene.ts';

const rect = (id: string, x = 0, more = {}) => ({
  id,
  kind: 'rect',
  fill: '#fff',
  stroke: 'none',
  strokeWidth: 0,
  x,
  y: 0,
  w: 10,
  h: 10,
  ...more,
});
const board = { id: 'b', name: 'Poster', x: 0, y: 0, w: 100, h: 100 };

function sceneOf(read: SceneRead): EditedScene {
  if (!read.ok) throw new Error(JSON.stringify(read.unreadable));
  return read.scene;
}
const sceneWith = (doc: unknown) => sceneOf(readDvgScene(JSON.stringify(doc)));
const again = (doc: unknown): unknown => JSON.parse(JSON.stringify(writeDvgScene(sceneWith(doc))));

describe('reading and writing a drawing', () => {
  it.each(['[]', '{}'])('reads %s as an empty one', (text) => {
    expect(writeDvgScene(sceneOf(readDvgScene(text)))).toEqual({
      schemaVersion: 1,
      width: 1200,
      height: 800,
      shapes: [],
    });
  });

  it.each([
    ['{', { reason: 'not_json' }],
    ['null', { reason: 'not_a_scene', where: 'document' }],
    ['"a"', { reason: 'not_a_scene', where: 'document' }],
    ['{"shapes":{}}', { reason: 'not_a_scene', where: 'shapes' }],
    [
      '[{"id":"a","kind":"rect","x":0,"y":0,"w":1}]',
      { reason: 'not_a_scene', where: 'shapes.0.h' },
    ],
    ['{"width":0}', { reason: 'not_a_scene', where: 'width' }],
  ])('cannot read %s', (text, unreadable) => {
    expect(readDvgScene(text)).toEqual({ ok: false, unreadable });
  });

  it('gives back what nobody here knows', () => {
    const doc = {
      schemaVersion: 1,
      width: 300,
      height: 200,
      shapes: [rect('a', 0, { sparkle: [1] })],
      guides: [{ id: 'g', axis: 'h', pos: 5 }, { pos: 'left' }],
      artboards: [board, 'torn'],
      zebra: { a: 1 },
      generated: 'yes',
    };
    const scene = sceneWith(doc);
    expect(scene.guides).toHaveLength(1);
    expect(again(doc)).toEqual(doc);
    expect(again({ guides: 'none' })).toMatchObject({ guides: 'none' });
  });

  it('gives later ones of the same id another', () => {
    const read = readDvgScene(
      JSON.stringify({ shapes: [rect('a'), rect('a'), rect('a-2')], artboards: [board, board] }),
    );
    expect(read).toMatchObject({ renamed: { shapes: 1, artboards: 1 } });
    const { shapes, carry } = sceneOf(read);
    expect(shapes.map(({ id }) => id)).toEqual(['a', 'a-3', 'a-2']);
    expect(carry.artboards.map(({ id }) => id)).toEqual(['b', 'b-2']);
  });
});

it('finds what a comment is about', () => {
  const { shapes, carry } = sceneWith({
    shapes: [rect('a', 5, { hidden: true })],
    artboards: [board],
  });
  const scene = { shapes, artboards: carry.artboards };
  const on = (boardId: string, shapeId: string) =>
    resolveBoardAnchor(scene, { type: 'board', boardId, target: { type: 'node', shapeId } });
  expect(on('b', 'a')).toEqual({ rect: { x: 5, y: 0, width: 10, height: 10 }, visible: false });
  expect([on('gone', 'a'), on('b', 'gone')]).toEqual([{ orphan: true }, { orphan: true }]);
});

describe('two who changed one drawing', () => {
  const base = sceneWith({ shapes: [rect('a'), rect('b'), rect('c')], artboards: [board] });
  const changed = (...shapes: object[]) => ({ ...base, shapes: sceneWith({ shapes }).shapes });
  const places = (scene: EditedScene) =>
    scene.shapes.map((shape) => `${shape.id}${'x' in shape ? shape.x : ''}`).join(' ');

  it.each([
    [
      'each changed one',
      [rect('a', 1), rect('b'), rect('c')],
      [rect('a'), rect('b', 2), rect('c')],
      'a1 b2 c0',
    ],
    [
      'both changed one',
      [rect('a', 1), rect('b'), rect('c')],
      [rect('a', 2), rect('b'), rect('c')],
      'a1 b0 c0',
    ],
    [
      'one added, one took away',
      [rect('a'), rect('n'), rect('b'), rect('c')],
      [rect('a'), rect('b')],
      'a0 n0 b0',
    ],
    [
      'what is changed here is gone there',
      [rect('a', 1), rect('b'), rect('c')],
      [rect('b'), rect('c')],
      'a1 b0 c0',
    ],
    [
      'what is gone here is changed there',
      [rect('b'), rect('c')],
      [rect('a', 1), rect('b'), rect('c')],
      'a1 b0 c0',
    ],
    [
      'only the order is new here',
      [rect('c'), rect('a'), rect('b')],
      [rect('a', 3), rect('b'), rect('c')],
      'c0 a3 b0',
    ],
  ])('%s', (_, ours, theirs, result) => {
    expect(places(joinScenes(base, changed(...ours), changed(...theirs)))).toBe(result);
  });
});
