import type { Stop } from '@dovrane/ui/activity/stop.ts';
import type { ThreadAgent, ThreadTask } from '#lib/bridge/channels/threadAgents.ts';
import { threadAgentHref } from '#lib/core/routes/threads.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { roleLabel, skillPhaseLabel } from '#lib/runs/workWords.ts';

/** An agent or a command that works for a conversation, or has done so. */
export interface WorkRow {
  id: string;
  name: string;
  sub?: string | undefined;
  /** How it ended, in a word. */
  fact?: string | undefined;
  /** "running", "queued", "done" and "failed"; anything else was stopped. */
  mark: string;
  /** In epoch milliseconds. */
  startedAt?: number | undefined;
  stop?: Stop | undefined;
  /** Why it failed, for what has no page that says so. */
  reason?: string | undefined;
  /** Where more is told of it. */
  href?: string | undefined;
}

/** What rows are made with. */
export interface WorkWording {
  t: Translate;
  locale: string;
  threadId: string;
  /** How the person stops a run or a task; undefined for what cannot be stopped. */
  stopOf(work: { runId?: string | undefined; taskId?: string }): Stop | undefined;
}

export function agentWorkRow(agent: ThreadAgent, wording: WorkWording): WorkRow {
  const { jobId, runId, status, title, agentType = '', startedAt, phase } = agent;
  const { t, locale, threadId, stopOf } = wording;
  const mark = markOf(status);
  const doing = phase && skillPhaseLabel(phase, locale);
  return {
    id: jobId,
    name: title || roleLabel(agentType, t),
    sub:
      isLive({ mark }) && doing
        ? [doing.label, doing.detail].filter(Boolean).join(' · ')
        : undefined,
    fact: stateText(mark, t),
    mark,
    startedAt,
    stop: isLive({ mark }) ? stopOf({ runId }) : undefined,
    href: threadAgentHref(threadId, jobId),
  };
}

export function taskWorkRow(task: ThreadTask, { t, stopOf }: WorkWording): WorkRow {
  const { taskId, command, title, status, startedAt, exitCode } = task;
  const mark = markOf(status);
  return {
    id: taskId,
    name: title || command,
    sub: title ? command : undefined,
    fact: stateText(mark, t),
    mark,
    startedAt,
    stop: isLive({ mark }) ? stopOf({ taskId }) : undefined,
    reason:
      mark === 'failed' && exitCode ? t('threadDetails.exitCode', { n: exitCode }) : undefined,
  };
}

export interface SplitWork {
  live: WorkRow[];
  ended: WorkRow[];
  /** "3 done · 1 failed"; empty when nothing has ended. */
  summary: string;
}

/** What goes on, and what has ended, each in its order. */
export function splitWork(rows: readonly WorkRow[], t: Translate): SplitWork {
  const ended = rows.filter((row) => !isLive(row));
  const count = (state: EndState) => ended.filter(({ mark }) => endStateOf(mark) === state).length;
  const counts = END_STATES.map((state) => ({ state, n: count(state) })).filter(({ n }) => n > 0);
  return {
    live: rows.filter(isLive),
    ended,
    summary: counts.map(({ state, n }) => t(`threadDetails.ended.${state}`, { n })).join(' · '),
  };
}

const END_STATES = ['done', 'failed', 'stopped'] as const;
type EndState = (typeof END_STATES)[number];

const isLive = ({ mark }: Pick<WorkRow, 'mark'>) => mark === 'running' || mark === 'queued';

function markOf(status: string): string {
  return status === 'completed' ? 'done' : status;
}

function endStateOf(mark: string): EndState {
  return END_STATES.find((state) => state === mark) ?? 'stopped';
}

function stateText(mark: string, t: Translate): string {
  if (mark === 'running' || mark === 'queued') return t(`threadDetails.state.${mark}`);
  return t(`threadDetails.state.${endStateOf(mark)}`);
}
