import { APP_DEFAULT_MAX_CONCURRENT_AGENTS } from '#lib/bridge/channels/profileSchema.ts';
import type { Service } from '../common/service.ts';
import { profileValue } from '../settings/profile.ts';
import { activeRuns, type Run } from './runs.ts';

/**
 * How many runs have to end before this one begins; 0 when an agent is free for it. Agents that wait
 * for the person's answer, or for their helpers, are free for others.
 */
export function queuePosition(service: Service, { id, accountId }: Run): number {
  const atOnce =
    Number(profileValue(service, accountId, 'maxConcurrentAgents')) ||
    APP_DEFAULT_MAX_CONCURRENT_AGENTS;
  const active = activeRuns(service, accountId);
  const helped = new Set(active.map(({ helper }) => helper?.parentId));
  const working = active.filter((run) => run.status !== 'suspended' && !helped.has(run.id));
  return Math.max(0, working.findIndex((run) => run.id === id) + 1 - atOnce);
}
