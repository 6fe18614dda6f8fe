import { untrack } from 'svelte';
import { changedRunState, newRunState, type RunState } from './runState.ts';

let states = $state.raw<ReadonlyMap<string, RunState>>(new Map());

/** What is known of a run that goes on; whoever reads it is drawn again when it changes. */
export function runStateOf(runId: string): RunState | undefined {
  return states.get(runId);
}

/** Changes what is known of a run; a change that changes nothing draws nothing again. */
export function updateRunState(runId: string, change: (state: RunState) => void): void {
  const known = untrack(() => states);
  const state = known.get(runId) ?? newRunState(runId);
  const next = changedRunState(state, change);
  if (next !== state) states = new Map(known).set(runId, next);
}
