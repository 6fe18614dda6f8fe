import type { Clock } from '../common/clock.ts';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';

export const threadClockMigrations: Migrations = {
  area: 'thread-clocks',
  steps: [
    `CREATE TABLE thread_clocks (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      thread_id TEXT NOT NULL,
      newest INTEGER NOT NULL,
      PRIMARY KEY (account_id, thread_id)
    ) STRICT, WITHOUT ROWID;
    INSERT INTO thread_clocks
      SELECT account_id, thread_id, max(created_at) FROM messages GROUP BY account_id, thread_id;`,
  ],
};

/**
 * The clock that dates what is said and done in a conversation. Pages sort by these dates, so none
 * lies before an earlier one, even when the computer's own clock is set back.
 */
export function clockOfThread(service: Service, accountId: string, threadId: string): Clock {
  return {
    ...service.clock,
    now() {
      const row = service.database.sql.get`INSERT INTO thread_clocks
        VALUES (${accountId}, ${threadId}, ${service.clock.now()})
        ON CONFLICT DO UPDATE SET newest = iif(excluded.newest < newest, newest + 1, excluded.newest)
        RETURNING newest`;
      return Number(row?.['newest']);
    },
  };
}

export function removeThreadClock(
  { database: { sql } }: Service,
  accountId: string,
  threadId: string,
): void {
  sql.run`DELETE FROM thread_clocks WHERE account_id = ${accountId} AND thread_id = ${threadId}`;
}
