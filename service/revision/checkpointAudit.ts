import { cardContents } from '@dovrane/engines/lessons/cards/card.ts';
import * as v from 'valibot';
import { signRecord } from '../audit/signing.ts';
import { iso } from '../common/clock.ts';
import { notFound, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { expectedIn, PASS_SCORE } from './checkpoints.ts';
import { rowsOf } from './dueCheckpoints.ts';

const questions = v.array(
  v.object({ id: v.string(), contents: v.pipe(v.string(), v.parseJson(), cardContents) }),
);
const attempts = v.array(
  v.object({ id: v.string(), endedAt: v.number(), score: v.nullable(v.number()) }),
);
const answers = v.array(
  v.object({
    attemptId: v.string(),
    itemId: v.string(),
    said: v.string(),
    correct: v.pipe(
      v.number(),
      v.transform((value) => value === 1),
    ),
  }),
);

/** A test with all its attempts that have ended, signed. */
export function checkpointAudit(
  service: Service,
  accountId: string,
  checkpointId: string,
): object | Refusal {
  const test = rowsOf(service, accountId).find(({ id }) => id === checkpointId);
  if (!test) return notFound('test');
  const { sql } = service.database;
  const items = v
    .parse(
      questions,
      sql.all`SELECT id, contents FROM checkpoint_items WHERE checkpoint_id = ${checkpointId} ORDER BY place`,
    )
    .map(({ id, contents }) => ({
      id,
      front: contents.front,
      expected: expectedIn(contents),
    }));
  const ended = v.parse(
    attempts,
    sql.all`SELECT id, ended_at AS endedAt, score FROM checkpoint_attempts
      WHERE checkpoint_id = ${checkpointId} AND ended_at IS NOT NULL ORDER BY ended_at`,
  );
  const given = Map.groupBy(
    v.parse(
      answers,
      sql.all`SELECT attempt_id AS attemptId, item_id AS itemId, said, correct FROM attempt_answers
        WHERE item_id IN (SELECT id FROM checkpoint_items WHERE checkpoint_id = ${checkpointId})`,
    ),
    ({ attemptId }) => attemptId,
  );
  return signRecord(service, {
    id: checkpointId,
    title: test.title,
    createdAt: iso(test.createdAt),
    passScore: PASS_SCORE,
    questions: items.map(({ front, expected }) => ({
      front,
      // Nobody reads the answers before they are asked.
      expected: ended.length > 0 ? expected : null,
    })),
    attempts: ended.map(({ id, endedAt, score }) => ({
      endedAt: iso(endedAt),
      score,
      passed: (score ?? 0) >= PASS_SCORE,
      answers: items.map(({ id: itemId, ...item }) => {
        const answer = given.get(id)?.find((one) => one.itemId === itemId);
        return { ...item, said: answer?.said ?? '', correct: answer?.correct ?? null };
      }),
    })),
  });
}
