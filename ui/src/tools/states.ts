/**
 * How far a call has come. `soft`: it was not run, or waits for another try. Steps of other agents may bring states of
 * their own; they are drawn like what is done.
 */
export type ToolState = 'running' | 'done' | 'error' | 'soft' | (string & {});

/** The state of a call, from what its record last saw. */
export function toolStateFor(status: 'action' | 'result' | 'error' | 'trace'): ToolState {
  return STATES[status];
}

const STATES = { action: 'running', result: 'done', error: 'error', trace: 'soft' };
