import type { RunNode, RunStatus } from '@dovrane/ui';
import type { ThreadAgent } from '#lib/bridge/channels/threadAgents.ts';
import { elapsedText } from '#lib/runs/workWords.ts';
import { agentWorkRow, type WorkRow, type WorkWording } from '../details/workRows.ts';
import { foldLiveWork, formatWorkStart, type LiveWorkFilter } from './liveWork.ts';

const STATUSES: ReadonlyMap<string, RunStatus> = new Map([
  ['running', 'running'],
  ['queued', 'waiting'],
  ['done', 'done'],
  ['failed', 'failed'],
]);

/** The agents of a filter as a tree draws them; `now` in epoch milliseconds. */
export function liveWorkNodes(
  agents: readonly ThreadAgent[],
  filter: LiveWorkFilter,
  wording: WorkWording,
  { now, zone }: { now: number; zone: string },
): RunNode[] {
  const { t, locale } = wording;
  return foldLiveWork(agents, filter).map(({ agent, count: n }) => {
    const node = workNode(agentWorkRow(agent, wording), now);
    const { name, elapsed } = node;
    const start =
      agent.startedAt === undefined
        ? undefined
        : formatWorkStart(agent.startedAt, now, locale, zone);
    return {
      ...node,
      name: n > 1 ? t('chat.liveWork.foldName', { name, n }) : name,
      elapsed: [start, elapsed].filter(Boolean).join(' · '),
    };
  });
}

/** The row of an agent or a task; what goes on says for how long. */
export function workNode(row: WorkRow, now: number): RunNode {
  const { id, name, sub, mark, startedAt, stop, reason, href } = row;
  const status = STATUSES.get(mark) ?? 'stopped';
  const goesOn = status === 'running' || status === 'waiting';
  return {
    id,
    name,
    href,
    status,
    fact: sub,
    elapsed: goesOn && startedAt !== undefined ? elapsedText(now - startedAt) : undefined,
    stop,
    texts: reason === undefined ? undefined : [reason],
  };
}
