import type { Work } from './work.ts';
import type { Run } from './runs.ts';

/** How long the agent takes, in milliseconds: brisk, and slow enough to read along. */
export const PACE = { begin: 600, write: 150, event: 250, between: 400, tool: 1_200, queue: 500 };

/** The id of the step under way; a step that makes several calls shows each as one of its own. */
export function stepIdOf({ id, step, calls, call }: Run): string {
  return call?.stepId ?? (calls === 0 ? `${id}-${step}` : `${id}-${step}.${calls}`);
}

export function nextStep(run: Run): void {
  run.step += 1;
  run.calls = 0;
  run.stepSince = null;
}

/**
 * Begins a step now. What a model says may come all at once; the conversation shows it by time, so no
 * two steps begin at the same moment.
 */
export function beginStep({ run, service }: Work): number {
  const { thinking } = run;
  const now = service.clock.now();
  run.stepSince = thinking ? Math.max(now, thinking.beganAt + 1) : now;
  if (thinking) thinking.beganAt = run.stepSince;
  return run.stepSince;
}

/** Tells how the step under way stands. */
export function tellStep(
  { run, log, service }: Work,
  status: 'running' | 'done' | 'failed',
  about: Record<string, unknown>,
  text?: string,
): void {
  const completedAt = status === 'running' ? {} : { completedAt: service.clock.now() };
  const payload = { stepId: stepIdOf(run), status, ...about, startedAt: run.stepSince };
  log.event(run, 'step.update', { ...payload, ...completedAt }, text);
}
