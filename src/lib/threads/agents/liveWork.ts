import { formatLocale } from '@dovrane/ui/dates/formatLocale.ts';
import type { ThreadAgent } from '#lib/bridge/channels/threadAgents.ts';
import { zonedTime } from '#lib/core/dates/dateTexts.ts';
import { wallClockOf } from '#lib/core/dates/zones.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';

export type LiveWorkBucket = 'running' | 'done' | 'failed';

export const LIVE_WORK_FILTERS = ['running', 'done', 'failed', 'all'] as const;
export type LiveWorkFilter = (typeof LIVE_WORK_FILTERS)[number];

/** Whoever was stopped has not done its task. */
export function liveWorkBucket({ status }: Pick<ThreadAgent, 'status'>): LiveWorkBucket {
  if (status === 'running' || status === 'queued') return 'running';
  return status === 'completed' ? 'done' : 'failed';
}

export function liveWorkCounts(agents: readonly ThreadAgent[]): Record<LiveWorkFilter, number> {
  const counts = { running: 0, done: 0, failed: 0, all: agents.length };
  for (const agent of agents) counts[liveWorkBucket(agent)] += 1;
  return counts;
}

export function initialLiveWorkFilter(agents: readonly ThreadAgent[]): LiveWorkFilter {
  return agents.some((agent) => liveWorkBucket(agent) === 'running') ? 'running' : 'all';
}

export interface FoldedWork {
  /** The first of those that failed alike. */
  agent: ThreadAgent;
  count: number;
}

/** What works comes first, then the newest; the same failure many times over is one entry. */
export function foldLiveWork(agents: readonly ThreadAgent[], filter: LiveWorkFilter): FoldedWork[] {
  const rank = (agent: ThreadAgent) => (liveWorkBucket(agent) === 'running' ? 0 : 1);
  const shown = agents
    .filter((agent) => filter === 'all' || liveWorkBucket(agent) === filter)
    .toSorted(
      (one, other) => rank(one) - rank(other) || (other.startedAt ?? 0) - (one.startedAt ?? 0),
    );
  const folded: FoldedWork[] = [];
  for (const agent of shown) {
    const last = folded.at(-1);
    if (last && isSameFailure(last.agent, agent)) last.count += 1;
    else folded.push({ agent, count: 1 });
  }
  return folded;
}

export function isSameFailure(one: ThreadAgent, other: ThreadAgent): boolean {
  const isFailed = [one, other].every((agent) => liveWorkBucket(agent) === 'failed');
  return (
    isFailed &&
    labelOf(one) === labelOf(other) &&
    one.status === other.status &&
    one.ending?.kind === other.ending?.kind &&
    one.ending?.cause === other.ending?.cause
  );
}

const labelOf = ({ title, agentType }: ThreadAgent) => title ?? agentType ?? '';

/** The time for today, and the day with it for any other. */
export function formatWorkStart(start: number, now: number, locale: string, zone: string): string {
  const [day, today] = [wallClockOf(start, zone), wallClockOf(now, zone)];
  if (day.year === today.year && day.month === today.month && day.day === today.day) {
    return zonedTime(start, locale, zone);
  }
  return new Intl.DateTimeFormat(formatLocale(locale), {
    timeZone: zone,
    day: 'numeric',
    month: 'short',
    hour: '2-digit',
    minute: '2-digit',
  }).format(start);
}

/** "2 agents work here", or how many there are. */
export function liveWorkSummary(
  { scope, running, total }: { scope: string; running: number; total: number },
  t: Translate,
): string {
  if (scope === 'here') return t('chat.liveWork.hereRunning', { n: String(running) });
  if (total === 1) return t('chat.liveWork.agentsOne');
  return t('chat.liveWork.agents', { n: String(total) });
}
