import * as v from 'valibot';
import type { Service } from '../common/service.ts';

/** On which days somebody revised, and on which cards were due and nobody came. */
export interface RevisionDays {
  revised: ReadonlySet<number>;
  missed: ReadonlySet<number>;
}

const spanRows = v.array(v.object({ due: v.number(), until: v.number() }));

export function revisionDays(
  { database: { sql } }: Service,
  accountId: string,
  today: number,
): RevisionDays {
  const revised = new Set(
    sql.all`SELECT DISTINCT day FROM card_answers WHERE account_id = ${accountId}`.map((row) =>
      Number(row['day']),
    ),
  );
  // A card waits from the day on which it is due until somebody answers it.
  const spans = v.parse(
    spanRows,
    sql.all`SELECT due_day AS due, max(day) AS until FROM card_answers
        WHERE account_id = ${accountId} AND due_day < day GROUP BY due_day
      UNION ALL SELECT min(due_day), ${today} FROM card_schedules
        WHERE account_id = ${accountId} AND due_day < ${today} HAVING min(due_day) IS NOT NULL
      ORDER BY 1`,
  );
  const missed = new Set<number>();
  let reached = -Infinity;
  for (const { due, until } of spans) {
    for (let day = Math.max(due, reached); day < until; day += 1)
      if (!revised.has(day)) missed.add(day);
    reached = Math.max(reached, until);
  }
  return { revised, missed };
}

/** Days without due cards are passed over, and today still lasts. */
export function streakUntil(today: number, { revised, missed }: RevisionDays): number {
  const first = Math.min(...revised, today);
  let streak = 0;
  for (let day = today; day >= first && !missed.has(day); day -= 1)
    if (revised.has(day)) streak += 1;
  return streak;
}
