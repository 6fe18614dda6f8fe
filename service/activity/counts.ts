import type { ActivityUnread } from '#lib/activity/records.ts';
import type { Service } from '../common/service.ts';

export function unreadOf({ database: { sql } }: Service, accountId: string): ActivityUnread {
  const rows = sql.all`SELECT kind, count(*) AS count, min(at) AS oldest, sum(is_assigned) AS assigned
    FROM activity_places WHERE account_id = ${accountId} AND tier = 'active' AND opened_at IS NULL
    GROUP BY kind`;
  const counts = rows.map(({ kind, count }) => [String(kind), Number(count)] as const);
  const sum = (numbers: readonly number[]) => numbers.reduce((all, one) => all + one, 0);
  return {
    count: sum(counts.map(([, count]) => count)),
    oldestAt: rows.length > 0 ? Math.min(...rows.map(({ oldest }) => Number(oldest))) : null,
    byKind: Object.fromEntries(counts),
    assigned: sum(rows.map(({ assigned }) => Number(assigned))),
  };
}

/** How many results of each of a person's tasks are unread, and since when. */
export function unreadResults(
  { database: { sql } }: Service,
  accountId: string,
): ReadonlyMap<string, { count: number; oldestAt: number }> {
  const rows = sql.all`SELECT schedule_id AS id, count(*) AS count, min(at) AS oldest
    FROM activity_places WHERE account_id = ${accountId} AND tier = 'active' AND opened_at IS NULL
      AND schedule_id IS NOT NULL
    GROUP BY schedule_id`;
  return new Map(
    rows.map(({ id, count, oldest }) => [
      String(id),
      { count: Number(count), oldestAt: Number(oldest) },
    ]),
  );
}

export const countUnreadResults = (service: Service, accountId: string): number =>
  [...unreadResults(service, accountId).values()].reduce((all, { count }) => all + count, 0);

/** Open pages hear how much is unread: only whoever shows the inbox, or the tasks, reads anything anew. */
export function tellInbox(service: Service, accountId: string, hasResults: boolean): void {
  service.events.note(accountId, 'activity.changed', { unread: unreadOf(service, accountId) });
  if (!hasResults) return;
  service.events.note(accountId, 'schedule.changed', {
    unread: countUnreadResults(service, accountId),
  });
}
