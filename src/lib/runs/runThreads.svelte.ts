import { untrack } from 'svelte';

interface RunThread {
  runId: string;
  threadId: string;
  startedAt: number;
}

interface RunThreads {
  byRun: ReadonlyMap<string, RunThread>;
  /** The latest run of each thread. */
  byThread: ReadonlyMap<string, string>;
}

let known = $state.raw<RunThreads>({ byRun: new Map(), byThread: new Map() });

/** Notes that a run belongs to a thread, and is its latest. */
export function rememberRunThread(runId: string, threadId: string, startedAt = Date.now()): void {
  const { byRun, byThread } = untrack(() => known);
  if (byThread.get(threadId) === runId && byRun.get(runId)?.threadId === threadId) return;
  known = {
    byRun: new Map(byRun).set(runId, { runId, threadId, startedAt }),
    byThread: new Map(byThread).set(threadId, runId),
  };
}

/** The latest run of a thread, of those that this page has seen. */
export function runOfThread(threadId: string): string | undefined {
  return known.byThread.get(threadId);
}

export function threadOfRun(runId: string): string | undefined {
  return known.byRun.get(runId)?.threadId;
}
