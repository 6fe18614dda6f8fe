import { randomUUID } from 'node:crypto';
import { cardContents } from '@dovrane/engines/lessons/cards/card.ts';
import { plainFront } from '@dovrane/engines/lessons/cards/front.ts';
import * as v from 'valibot';
import { iso } from '../common/clock.ts';
import { refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { makeCheckpointOf, PASS_SCORE } from '../revision/checkpoints.ts';
import { peopleOf, tellCampaign, type StoredCampaign } from './campaigns.ts';
import { FEWEST } from './figures.ts';
import { remindOf } from './sessions.ts';

/** Each participant finds the test among their own. */
export function handTest(service: Service, campaign: StoredCampaign): object | Refusal {
  const people = peopleOf(service, campaign.id);
  if (people.length === 0) return refuse(409, 'Nobody takes part yet.', { reason: 'nobody' });
  const { database, clock } = service;
  const id = randomUUID();
  const deck = { id: campaign.deckId, name: campaign.deckName };
  return database.transaction(() => {
    database.sql.run`INSERT INTO campaign_tests VALUES (${id}, ${campaign.id}, ${clock.now()})`;
    for (const { accountId } of people) {
      const made = makeCheckpointOf(service, accountId, deck);
      if ('ok' in made) {
        // It is the same for everybody: the deck has no question.
        database.sql.run`DELETE FROM campaign_tests WHERE id = ${id}`;
        return made;
      }
      database.sql.run`INSERT INTO campaign_test_copies VALUES (${id}, ${made.id})`;
      remindOf(service, accountId, campaign, 'session');
    }
    tellCampaign(service, campaign.id);
    return {};
  });
}

const copyRows = v.array(
  v.object({
    id: v.string(),
    createdAt: v.number(),
    title: v.string(),
    items: v.number(),
    enrolled: v.number(),
    took: v.number(),
    score: v.nullable(v.number()),
    passed: v.number(),
  }),
);
const wrongRows = v.array(
  v.object({
    itemId: v.string(),
    contents: v.pipe(v.string(), v.parseJson(), cardContents),
    choice: v.string(),
    people: v.number(),
    answered: v.number(),
  }),
);
const MOST_MISCONCEPTIONS = 5;

/** The first attempt of each counts: the second one knows the questions. */
export function handedTests(service: Service, { id }: StoredCampaign): object[] {
  const { sql } = service.database;
  const tests = v.parse(
    copyRows,
    sql.all`SELECT t.id, t.created_at AS createdAt, min(c.title) AS title,
        (SELECT count(*) FROM checkpoint_items WHERE checkpoint_id = min(c.id)) AS items,
        count(*) AS enrolled, count(a.id) AS took, avg(a.score) AS score,
        coalesce(sum(a.score >= ${PASS_SCORE}), 0) AS passed
      FROM campaign_tests AS t JOIN campaign_test_copies AS k ON k.test_id = t.id
      JOIN checkpoints AS c ON c.id = k.checkpoint_id
      LEFT JOIN checkpoint_attempts AS a ON a.id = (SELECT id FROM checkpoint_attempts
        WHERE checkpoint_id = c.id AND ended_at IS NOT NULL ORDER BY ended_at LIMIT 1)
      WHERE t.campaign_id = ${id} GROUP BY t.id ORDER BY t.created_at DESC`,
  );
  return tests.map(({ items, score, createdAt, passed, ...test }) => {
    const isWithheld = test.took < FEWEST;
    return {
      ...test,
      itemCount: items,
      passScore: PASS_SCORE,
      createdAt: iso(createdAt),
      verified: isWithheld || score === null ? null : Math.round(score),
      passed: isWithheld ? null : passed,
      misconceptions: isWithheld ? [] : misconceptionsIn(service, test.id),
    };
  });
}

/** What each has reached, in percent, in the last test that they have finished, of those that enough have. */
export function scoresInTests(
  { database: { sql } }: Service,
  campaignId: string,
): ReadonlyMap<string, number> {
  const rows = v.parse(
    v.array(v.object({ testId: v.string(), accountId: v.string(), score: v.number() })),
    sql.all`SELECT t.id AS testId, c.account_id AS accountId, score FROM campaign_tests AS t
      JOIN campaign_test_copies AS k ON k.test_id = t.id
      JOIN checkpoints AS c ON c.id = k.checkpoint_id
      JOIN checkpoint_attempts AS a ON a.id = (SELECT id FROM checkpoint_attempts
        WHERE checkpoint_id = c.id AND ended_at IS NOT NULL ORDER BY ended_at LIMIT 1)
      WHERE t.campaign_id = ${campaignId} ORDER BY t.created_at`,
  );
  const told = [...Map.groupBy(rows, ({ testId }) => testId).values()].filter(
    ({ length }) => length >= FEWEST,
  );
  return new Map(told.flat().map(({ accountId, score }) => [accountId, score]));
}

function misconceptionsIn({ database: { sql } }: Service, testId: string): object[] {
  const rows = v.parse(
    wrongRows,
    sql.all`WITH given AS (
        SELECT i.card_id AS card, i.contents, w.said, w.correct FROM campaign_test_copies AS k
        JOIN checkpoint_items AS i ON i.checkpoint_id = k.checkpoint_id
        JOIN attempt_answers AS w ON w.item_id = i.id AND w.attempt_id = (SELECT id
          FROM checkpoint_attempts WHERE checkpoint_id = k.checkpoint_id AND ended_at IS NOT NULL
          ORDER BY ended_at LIMIT 1)
        WHERE k.test_id = ${testId}
      )
      SELECT card AS itemId, contents, said AS choice, count(*) AS people,
        (SELECT count(*) FROM given AS all_of WHERE all_of.card = given.card) AS answered
      FROM given WHERE correct = 0 AND said <> '' GROUP BY card, said HAVING count(*) > 1
      ORDER BY people DESC LIMIT ${MOST_MISCONCEPTIONS}`,
  );
  return rows.map(({ contents, ...row }) => ({ ...row, front: plainFront(contents.front) }));
}
