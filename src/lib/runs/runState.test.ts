import { expect, it } from 'vitest';
import { changedRunState, newRunState } from './runState.ts';
import { runStateOf, updateRunState } from './runStates.svelte.ts';

it('keeps whatever a change leaves as it was', () => {
  const running = { toolName: 'bash' };
  const state = changedRunState(newRunState('r'), ({ steps, stepOrder }) => {
    steps.set('a', running);
    stepOrder.push('a');
  });
  const same = changedRunState(state, (copy) => {
    copy.steps.set('a', running);
    copy.infos = [];
  });
  expect(same).toBe(state);
  const next = changedRunState(state, ({ steps }) => steps.set('a', { ...running, done: true }));
  expect(next.steps).not.toBe(state.steps);
  expect(next.stepOrder).toBe(state.stepOrder);
  expect(state.steps.get('a')).toBe(running);
});

it('ends the wait for a place with any news of the run', () => {
  updateRunState('r', (state) => {
    state.queuedSince = 5;
  });
  expect(runStateOf('r')?.queuedSince).toBe(5);
  updateRunState('r', () => {});
  expect(runStateOf('r')?.queuedSince).toBeUndefined();
  const settled = runStateOf('r');
  updateRunState('r', () => {});
  expect(runStateOf('r')).toBe(settled);
});
