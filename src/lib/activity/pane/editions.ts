import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { ActivityPage } from '../records.ts';

const AT_ONCE = 20;

/** What a task has left, the newest first. */
export const readEditions = (
  bridge: Pick<RouteBridge, 'invoke'>,
  scheduleId: string,
  after?: string,
): Promise<ActivityPage> =>
  bridge.invoke('schedule:results', {
    scheduleId,
    limit: AT_ONCE,
    ...(after !== undefined && { after }),
  });
