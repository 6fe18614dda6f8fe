import { APP_DEFAULT_MAX_CONCURRENT_AGENTS } from '#lib/bridge/channels/profileSchema.ts';
import type { Service } from '../common/service.ts';
import { profileValue } from '../settings/profile.ts';
import { activeRuns, type Run } from './runs.ts';

/**
 * How many runs have to end before this one begins; 0 when an agent is free for it. What a person asks themselves goes
 * before all that they have planned.
 */
export function queuePosition(service: Service, { id, accountId }: Run): number {
  const inLine = atWork(service, accountId).toSorted(
    (one, other) => placeInLine(one) - placeInLine(other),
  );
  return Math.max(0, inLine.findIndex((run) => run.id === id) + 1 - mostAtOnce(service, accountId));
}

/** Whether a planned run could begin right away. */
export const hasFreeAgent = (service: Service, accountId: string): boolean =>
  atWork(service, accountId).length < mostAtOnce(service, accountId);

const placeInLine = ({ status, task }: Run): number =>
  status === 'queued' ? (task?.canWait ? 2 : 1) : 0;

const mostAtOnce = (service: Service, accountId: string): number =>
  Number(profileValue(service, accountId, 'maxConcurrentAgents')) ||
  APP_DEFAULT_MAX_CONCURRENT_AGENTS;

/** Agents that wait for the person's answer, or for their helpers, are free for others. */
function atWork(service: Service, accountId: string): Run[] {
  const active = activeRuns(service, accountId);
  const helped = new Set(active.map(({ helper }) => helper?.parentId));
  return active.filter((run) => run.status !== 'suspended' && !helped.has(run.id));
}
