import { readProps, type FlowProps } from '../flow/blocks.ts';
import type { Stored } from '../kinds/members.ts';
import { stateOf, type KcState } from './checkState.ts';

export type Scene = FlowProps<'scenario'>['scenes'][number];

/** A scene that somebody went through, with the place of what they chose there. */
export interface SceneStep {
  scene: Scene;
  choice: number;
}

/** One scene alone may also stand in the block itself. */
export function scenesOf(props: Stored): Scene[] {
  const { scenes } = readProps('scenario', props);
  return scenes.length > 0 ? scenes : readProps('scenario', { scenes: [props] }).scenes;
}

/** Where a choice leads; nowhere at the end. */
export function sceneAfter(
  scenes: readonly Scene[],
  { scene, choice }: SceneStep,
): Scene | undefined {
  const next = scene.choices[choice]?.nextSceneId;
  return next ? scenes.find(({ id }) => id === next) : undefined;
}

export interface ScenarioResult {
  state: KcState;
  points: number;
  /** The most that could be reached on this way. */
  maxPoints: number;
}

/** Points count where a scenario gives any, else whether each choice was right. */
export function judgeScenario(scenes: readonly Scene[], way: readonly SceneStep[]): ScenarioResult {
  const hasPoints = scenes.some(({ choices }) => choices.some(({ points }) => points !== 0));
  if (!hasPoints) {
    const state = stateOf(way.map(({ scene, choice }) => scene.choices[choice]?.correct === true));
    return { state, points: Number(state === 'submitted-correct'), maxPoints: 1 };
  }
  let [points, maxPoints] = [0, 0];
  for (const { scene, choice } of way) {
    points += scene.choices[choice]?.points ?? 0;
    maxPoints += Math.max(...scene.choices.map((one) => one.points));
  }
  return { state: stateOf([points > 0, points >= maxPoints]), points, maxPoints };
}
