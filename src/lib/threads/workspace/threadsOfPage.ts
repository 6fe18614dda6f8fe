import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { isReconnectReady, onLive, serverClock } from '#lib/bridge/live/hub.ts';
import { isActiveRunStatus } from '#lib/bridge/wire/runStatus.ts';
import type { HeardRunEvent } from '#lib/bridge/access/bridgeEvents.ts';
import type { WireRun } from '#lib/bridge/channels/runs.ts';
import { isFollowedApart } from '#lib/runs/followRunForPage.ts';
import { followInterrupts } from '#lib/runs/openInterrupts.svelte.ts';
import { runStateOf, updateRunState } from '#lib/runs/runStates.svelte.ts';
import { rememberRunThread, threadOfRun } from '#lib/runs/runThreads.svelte.ts';
import { createRefreshScheduler } from '../refresh/refreshScheduler.ts';
import { OpenThread } from './openThread.svelte.ts';
import { hasEnded, noteHistory, noteProgress, phaseOfEnd, phaseOfStatus } from './runProgress.ts';

/** The threads that were opened on this page. They go on hearing of their runs while others are shown. */
const threads = new Map<string, OpenThread>();
let inView: OpenThread | undefined;

/** Re-reads only what is in view; another thread is read again when the person comes back to it. */
const refresh = createRefreshScheduler({
  async load(threadId) {
    const thread = threads.get(threadId);
    if (!thread || thread !== inView) return null;
    return readThread(thread);
  },
  streaming: (threadId) => threads.get(threadId)?.isWriting ?? false,
});

export function threadOfPage(threadId: string): OpenThread {
  const thread = threads.get(threadId) ?? new OpenThread(threadId);
  threads.set(threadId, thread);
  return thread;
}

/** The person looks at the thread from now on; gives what ends that. */
export function showThread(thread: OpenThread): () => void {
  follow();
  inView = thread;
  thread.runsFound = undefined;
  if (thread.window && !thread.stale) void findRuns(thread);
  else void readFirst(thread);
  thread.stale = false;
  return () => {
    if (inView === thread) inView = undefined;
  };
}

async function readFirst(thread: OpenThread): Promise<void> {
  if ((await readThread(thread)) && !thread.isGone) refresh.catchUp(thread.id);
}

async function readThread(thread: OpenThread) {
  const [refusal] = await Promise.all([thread.rebuildThread(), findRuns(thread)]);
  if (thread.activeRun !== undefined) noteHistory(thread.activeRun, thread.window?.events ?? []);
  return refusal;
}

/** Something was missed, or told by halves. */
export function catchUpThread(thread: OpenThread): void {
  thread.stale = thread !== inView;
  if (!thread.stale) refresh.catchUp(thread.id);
}

/** Follows the runs that go on in a thread, and from then on those that begin there. */
export function findRuns(thread: OpenThread): Promise<void> {
  thread.runsFound ??= followRuns(thread).catch(() => {
    // The next read of the thread asks again.
    thread.runsFound = undefined;
  });
  return thread.runsFound;
}

const JUST_ENDED_MS = 30_000;

async function followRuns(thread: OpenThread): Promise<void> {
  const bridge = getBridge();
  const runs = await bridge.invoke('thread:runs', { threadId: thread.id, limit: 20 });
  const active = runs.filter(({ status }) => isActiveRunStatus(status)).toReversed();
  for (const run of active) beginRun(thread, run);
  // One that ended while the thread was being read is told of by nobody.
  const endedAt = Date.parse(runs[0]?.endedAt ?? '');
  if (now() - endedAt < JUST_ENDED_MS) catchUpThread(thread);
  await Promise.all(active.map(({ id }) => bridge.invoke('agent:attach', { runId: id })));
}

/** Notes that a run goes on in a thread; its record tells how far it is. */
export function beginRun(
  thread: OpenThread,
  { id, status, createdAt, startedAt }: Pick<WireRun, 'id' | 'status'> & Partial<WireRun>,
): void {
  rememberRunThread(id, thread.id);
  // Its end may be told before the answer that names it is here.
  if (hasEnded(id)) return;
  thread.beginRun(id);
  updateRunState(id, (state) => {
    state.phase = phaseOfStatus(status);
    if (state.phase === 'queued') state.queuedSince = Date.parse(createdAt ?? '') || now();
    else state.startedAt = Date.parse(startedAt ?? '') || now();
  });
}

let following = false;

/** Listens to the runs and to the account for as long as the page lives. */
function follow(): void {
  if (following || !hasBridge()) return;
  following = true;
  followInterrupts();
  const bridge = getBridge();
  bridge.on('agent:event', ({ runId, event }) => hear(runId, event));
  bridge.on('agent:followed', ({ runId }) => {
    // What the run told before anybody listened stands in the history.
    const thread = threads.get(threadOfRun(runId) ?? '');
    if (thread) catchUpThread(thread);
  });
  bridge.on('agent:done', ({ runId, outcome }) => endRun(runId, outcome.status));
  bridge.on('thread:run', ({ threadId, runId }) => {
    const thread = threads.get(threadId);
    // An event may come late, or twice.
    if (thread && !runStateOf(runId)) beginRun(thread, { id: runId, status: 'queued' });
  });
  bridge.on('thread:changed', ({ threadId, messageId }) => {
    const thread = threads.get(threadId);
    // The person's own words stand there already.
    if (messageId !== undefined && thread?.sent.delete(messageId)) return;
    if (thread && thread === inView) refresh.request(threadId);
    else if (thread) thread.stale = true;
  });
  onLive(['live.ready', 'resync'], (event) => {
    if (event.type === 'live.ready' && !isReconnectReady(event)) return;
    for (const thread of threads.values()) {
      thread.runsFound = undefined;
      catchUpThread(thread);
    }
  });
}

function hear(runId: string, event: HeardRunEvent): void {
  const thread = threads.get(threadOfRun(runId) ?? '');
  if (!thread) return;
  const wrote = thread.isWriting;
  noteProgress(runId, event, now());
  thread.hear(event);
  // An agent that waits for the person may do so for long.
  if (wrote && !thread.isWriting) refresh.runEnded(thread.id);
}

function endRun(runId: string, status: string): void {
  const thread = threads.get(threadOfRun(runId) ?? '');
  if (!thread) {
    if (isFollowedApart(runId)) return;
    console.warn('[chat] a run ended with no thread of its own, so its prose was left open');
    return;
  }
  updateRunState(runId, (state) => (state.phase = phaseOfEnd(status)));
  thread.endRun(runId);
  // The answer is stored with the end.
  catchUpThread(thread);
}

function now(): number {
  return serverClock.now(Date.now());
}
