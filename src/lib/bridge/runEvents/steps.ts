const RUNNING: ReadonlySet<string> = new Set(['running', 'in_progress', 'pending', 'queued']);
const FAILED: ReadonlySet<string> = new Set(['failed', 'error']);
const NOT_RUN: ReadonlySet<string> = new Set(['not_run', 'skipped', 'denied']);

/** How a step stands, in whatever words the service tells it. */
export function stepStateOf(status = 'running'): 'running' | 'done' | 'failed' | 'notRun' {
  if (RUNNING.has(status)) return 'running';
  if (FAILED.has(status)) return 'failed';
  return NOT_RUN.has(status) ? 'notRun' : 'done';
}

/** The key of the row that a step has. */
export function stepKey(stepId: string): string {
  return `step:${stepId}`;
}

/**
 * Names one text of a step, for its stream row and its reasoning row. A text without a number is the
 * step's first; what belongs to no step goes by its fallback.
 */
export function segmentIdOf(
  stepId: string | null,
  segment: number | undefined,
  fallbackId: string,
): string {
  return stepId === null ? fallbackId : `${stepId}#${segment ?? 0}`;
}

/** The step that a row's id names; undefined for a text that belongs to none. */
export function stepIdOfSegment(segmentId: string): string | undefined {
  return /^(.+)#\d+$/s.exec(segmentId)?.[1];
}
