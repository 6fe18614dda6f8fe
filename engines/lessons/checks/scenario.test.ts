import { expect, test } from 'vitest';
import { judgeScenario, sceneAfter, scenesOf } from './scenario.ts';

const choices = [{ points: 5, nextSceneId: 'b' }, { points: 1, nextSceneId: 'b' }, {}];
const scenes = scenesOf({
  scenes: [
    { id: 'a', choices },
    { id: 'b', choices: [{ points: 2 }, { points: 0, correct: true }] },
  ],
});

test.each([
  [[0, 0], 'submitted-correct', 7, 7],
  [[0, 1], 'submitted-partial', 5, 7],
  [[2], 'submitted-wrong', 0, 5],
])('with points, the choices %j', (way, state, points, maxPoints) => {
  const steps = scenes.slice(0, way.length).map((scene, at) => ({ scene, choice: way[at] ?? 0 }));
  expect(judgeScenario(scenes, steps)).toEqual({ state, points, maxPoints });
});

test.each([
  [[0, 0], 'submitted-correct'],
  [[0, 1], 'submitted-partial'],
  [[1], 'submitted-wrong'],
])('without points, the choices %j', (way, state) => {
  const [scene, ...others] = scenesOf({ choices: [{ correct: true }, {}] });
  if (!scene) throw new Error('no scene');
  expect(others).toEqual([]);
  expect(
    judgeScenario(
      [scene],
      way.map((choice) => ({ scene, choice })),
    ).state,
  ).toBe(state);
});

test('a choice leads to a scene, or nowhere', () => {
  const [scene] = scenes;
  if (!scene) throw new Error('no scene');
  expect(sceneAfter(scenes, { scene, choice: 1 })?.id).toBe('b');
  expect(sceneAfter(scenes, { scene, choice: 2 })).toBeUndefined();
});
