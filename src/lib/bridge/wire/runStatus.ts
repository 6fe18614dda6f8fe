const ACTIVE = new Set(['in_progress', 'queued', 'pending', 'suspended']);

/** A status of a run that has not ended. */
export function isActiveRunStatus(status: string | null | undefined): boolean {
  return ACTIVE.has(status ?? '');
}

/** The run waits for something, usually for the person. */
export function isSuspendedRunStatus(status: string | null | undefined): boolean {
  return status === 'suspended';
}

const AGENT_LIVE = new Map([
  ['running', true],
  ['suspended', true],
  ['held', false],
  ['stopped', false],
  ['completed', false],
  ['failed', false],
]);

/** Whether an agent lives; a status that nobody listed is handed back as it is. */
export function isAgentStatusLive(status: string | null | undefined): boolean | string {
  return status == null ? false : (AGENT_LIVE.get(status) ?? status);
}

export function firstActiveRunId(runs: readonly { id: string; status: string }[]): string | null {
  return runs.find((run) => isActiveRunStatus(run.status))?.id ?? null;
}

/** What a thread knows of its runs. */
export interface ThreadRunState {
  boundRunId?: string | null;
  boundRunning?: boolean;
  parkedRunId?: string | null;
  servedRunId?: string | null;
}

export function runBelongsToThread(
  state: ThreadRunState,
  runId: string | null | undefined,
): boolean {
  if (!runId) return false;
  return (
    (state.boundRunning === true && state.boundRunId === runId) ||
    state.parkedRunId === runId ||
    state.servedRunId === runId
  );
}

export function isThreadRunLive(
  state: ThreadRunState,
  runId: string | null | undefined,
  status: string | null | undefined,
): boolean {
  return (status === 'in_progress' || status === 'pending') && runBelongsToThread(state, runId);
}

/** When a record was made, in epoch milliseconds; now when it does not say. */
export function createdAtOrNow(record: { createdAt?: unknown }): number {
  const { createdAt } = record;
  const at = typeof createdAt === 'string' ? Date.parse(createdAt) : createdAt;
  return typeof at === 'number' && Number.isFinite(at) ? at : Date.now();
}
