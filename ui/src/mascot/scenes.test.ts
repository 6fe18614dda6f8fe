/*
 * Checks how chance turns into a scene and how scenes follow in time, with chance held fixed and
 * the clock simulated.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { drawScene, playScenes, type AgentPhase } from './scenes.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

// No phase leaves 8 scenes to draw from. Drafting adds ecrit three times, so 0.9999 picks index 10
// of 11; after ecrit all four are gone and index 6 of 7 is tourbillon.
test.each([
  [0, undefined, undefined, 'regarde'],
  [0, undefined, 'regarde', 'cligne'],
  [0.9999, undefined, undefined, 'tourbillon'],
  [0.9999, 'drafting', undefined, 'ecrit'],
  [0.9999, 'drafting', 'ecrit', 'tourbillon'],
  [0.9999, 'building', undefined, 'etire'],
  [1, 'verifying', undefined, 'cligne'],
] as const)('%d, while %s and after %s, draws %s', (random, phase, previous, scene) => {
  expect(drawScene(random, phase, previous)).toBe(scene);
});

test('scenes follow each other, lean to the phase of the moment, and end at once', () => {
  vi.spyOn(Math, 'random').mockReturnValue(0.9999);
  const shown: string[] = [];
  const cancel = vi.fn();
  const whirl = vi.fn(() => cancel);
  let phase: AgentPhase | undefined = 'building';
  const stop = playScenes({ show: (name) => shown.push(name), whirl, phase: () => phase });

  vi.advanceTimersByTime(800 + 400);
  expect(shown).toEqual(['puce-repos', 'puce-repos', 'puce-etire']);

  phase = undefined;
  // etire has 900 + 700 ms left, then comes the longest pause, 600 + 900. Without a phase and
  // without etire, the last of 7 scenes is tourbillon.
  vi.advanceTimersByTime(900 + 700 + 600 + 900);
  expect(whirl).toHaveBeenCalledOnce();

  stop();
  expect(cancel).toHaveBeenCalledOnce();
  expect(vi.getTimerCount()).toBe(0);
  expect(shown.at(-1)).toBe('puce-repos');
});
