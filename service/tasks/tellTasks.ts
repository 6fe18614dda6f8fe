import { countUnreadResults } from '../activity/counts.ts';
import type { Service } from '../common/service.ts';

/** Pages hear how many results are unread, and read the tasks anew where they show them. */
export function tellTasks(service: Service, accountId: string): void {
  const unread = countUnreadResults(service, accountId);
  service.events.note(accountId, 'schedule.changed', { unread });
}
