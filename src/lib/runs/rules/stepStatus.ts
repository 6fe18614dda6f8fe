const RUNNING: ReadonlySet<string> = new Set(['running', 'in_progress', 'pending', 'queued']);
const FAILED: ReadonlySet<string> = new Set(['failed', 'error']);
const NOT_RUN: ReadonlySet<string> = new Set(['not_run', 'skipped', 'denied']);

/** How a step stands, in whatever words the service tells it. */
export function stepStateOf(status = 'running'): 'running' | 'done' | 'failed' | 'notRun' {
  if (RUNNING.has(status)) return 'running';
  if (FAILED.has(status)) return 'failed';
  return NOT_RUN.has(status) ? 'notRun' : 'done';
}
