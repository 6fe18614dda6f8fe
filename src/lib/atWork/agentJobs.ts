import { derived, writable, type Readable } from 'svelte/store';
import * as v from 'valibot';
import { getBridge, hasBridge } from '#lib/bridge/access/getBridge.ts';
import { agentJobSchema, type AgentJob } from '#lib/bridge/channels/runs.ts';
import { onLive, serverClock } from '#lib/bridge/live/hub.ts';
import { attachApart } from '#lib/runs/followRunForPage.ts';
import { isTextFragment } from './agentLog.ts';

type Jobs = ReadonlyMap<string, AgentJob>;

const jobs = writable<Jobs>(new Map());
const read = writable(false);

/** Whether the list has been read: until then, nobody knows that no agent works. */
export const isListed: Readable<boolean> = read;

/** The agents at work, and those that have ended since the page lists them; the newest start first. */
export const agents: Readable<AgentJob[]> = derived(jobs, (known) =>
  [...known.values()].toSorted((one, other) => other.startedAt - one.startedAt),
);

export const runningAgents: Readable<AgentJob[]> = derived(agents, (known) =>
  known.filter(({ status }) => status === 'running'),
);

export const activeCount: Readable<number> = derived(runningAgents, ({ length }) => length);

/** It can still be stopped. */
export const canBeStopped = ({ status }: AgentJob) =>
  status === 'running' || status === 'waiting' || status === 'queued';

/** An agent that works tells much; its figures need not be newer than this. */
const READ_SPACING_MS = 1_000;

let leave: (() => void)[] = [];
let nextRead: ReturnType<typeof setTimeout> | undefined;
/** Whose events the bridge tells. */
const attached = new Set<string>();
/** How runs ended. A list that was asked for before may still have them at work. */
const ends = new Map<string, Pick<AgentJob, 'status' | 'completedAt'>>();

export function watchAgentJobs(): void {
  if (!hasBridge() || leave.length > 0) return;
  const bridge = getBridge();
  leave = [
    // The desktop tells of its jobs; elsewhere it is heard from what the runs tell.
    bridge.on('agent:status', (told) => {
      const { success, output: job } = v.safeParse(agentJobSchema, told);
      if (success) jobs.update((known) => new Map(known).set(job.id, job));
    }),
    bridge.on('agent:done', ({ agentId, outcome }) => end(agentId, outcome.status)),
    bridge.on('agent:event', ({ event }) => {
      if (!isTextFragment(event)) readSoon();
    }),
    onLive(['thread.run', 'thread.updated', 'live.ready', 'resync'], readSoon),
  ];
  void readJobs();
}

export function unwatchAgentJobs(): void {
  for (const stop of leave) stop();
  leave = [];
  clearTimeout(nextRead);
  nextRead = undefined;
  // From now on nobody hears how they end.
  jobs.set(new Map());
  read.set(false);
}

function readSoon(): void {
  nextRead ??= setTimeout(() => {
    nextRead = undefined;
    void readJobs();
  }, READ_SPACING_MS);
}

async function readJobs(): Promise<void> {
  const asked = leave;
  let listed: AgentJob[];
  try {
    listed = await getBridge().invoke('agent:list', {});
  } catch {
    // The list stays as it was, and is read again with the next news.
    return;
  }
  if (leave !== asked) return;
  for (const { id } of listed) attach(id);
  const now = listed.map((job) => [job.id, { ...job, ...ends.get(job.id) }] as const);
  // What has ended is listed no more, and stays in sight.
  jobs.update((known) => new Map([...known, ...now]));
  read.set(true);
}

function attach(id: string): void {
  if (attached.has(id)) return;
  attached.add(id);
  attachApart(id).catch(() => attached.delete(id));
}

function end(id: string, status: string): void {
  const ending = { status: statusOfEnd(status), completedAt: serverClock.now(Date.now()) };
  ends.set(id, ending);
  jobs.update((known) => {
    const job = known.get(id);
    return job ? new Map(known).set(id, { ...job, ...ending }) : known;
  });
  // Others move up in the queue.
  readSoon();
}

/** A run is also called off with its conversation. */
function statusOfEnd(status: string): string {
  return status === 'canceled' ? 'stopped' : status;
}
