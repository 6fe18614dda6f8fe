import * as v from 'valibot';
import type { Service } from '../common/service.ts';

const DAY = 24 * 60 * 60 * 1000;

const checkpointRows = v.array(
  v.object({
    id: v.string(),
    deckId: v.string(),
    deckName: v.string(),
    title: v.string(),
    intervalDays: v.nullable(v.number()),
    createdAt: v.number(),
    itemCount: v.number(),
    lastAt: v.nullable(v.number()),
    lastScore: v.nullable(v.number()),
    openAttemptId: v.nullable(v.string()),
  }),
);
type CheckpointRow = v.InferOutput<typeof checkpointRows>[number];

export const rowsOf = ({ database: { sql } }: Service, accountId: string): CheckpointRow[] =>
  v.parse(
    checkpointRows,
    sql.all`SELECT checkpoints.id, deck_id AS deckId, decks.name AS deckName, title,
        interval_days AS intervalDays, checkpoints.created_at AS createdAt,
        (SELECT count(*) FROM checkpoint_items WHERE checkpoint_id = checkpoints.id) AS itemCount,
        last.ended_at AS lastAt, last.score AS lastScore, open.id AS openAttemptId
      FROM checkpoints JOIN decks ON decks.id = deck_id
      LEFT JOIN checkpoint_attempts AS last ON last.id = (SELECT id FROM checkpoint_attempts
        WHERE checkpoint_id = checkpoints.id AND ended_at IS NOT NULL
        ORDER BY ended_at DESC LIMIT 1)
      LEFT JOIN checkpoint_attempts AS open ON open.id = (SELECT id FROM checkpoint_attempts
        WHERE checkpoint_id = checkpoints.id AND ended_at IS NULL ORDER BY started_at DESC LIMIT 1)
      WHERE checkpoints.account_id = ${accountId} ORDER BY checkpoints.created_at DESC`,
  );

/** When one comes back; at once as long as nobody has taken it. */
export const nextAtOf = ({ intervalDays, lastAt, createdAt }: CheckpointRow): number | null => {
  if (lastAt === null) return createdAt;
  return intervalDays === null ? null : lastAt + intervalDays * DAY;
};

/** How many wait for somebody today. */
export function dueCheckpoints(service: Service, accountId: string): number {
  const now = service.clock.now();
  return rowsOf(service, accountId).filter((row) => (nextAtOf(row) ?? Infinity) <= now).length;
}
