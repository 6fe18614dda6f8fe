import { randomUUID } from 'node:crypto';
import { cardContents, type CardContents } from '@dovrane/engines/lessons/cards/card.ts';
import * as v from 'valibot';
import type { Service } from '../common/service.ts';
import { expectedIn } from '../revision/checkpoints.ts';

const questions = v.array(
  v.object({
    id: v.string(),
    testId: v.string(),
    cardId: v.nullable(v.string()),
    contents: v.pipe(v.string(), v.parseJson(), cardContents),
  }),
);

/** The tests that were handed to a played pupil before, and are still to be taken. `knows` says of a card whether it is known. */
export function playTests(
  { database: { sql } }: Service,
  accountId: string,
  at: number,
  knows: (cardId: string) => boolean,
): void {
  const items = v.parse(
    questions,
    sql.all`SELECT i.id, c.id AS testId, card_id AS cardId, contents FROM checkpoints AS c
      JOIN campaign_test_copies AS k ON k.checkpoint_id = c.id
      JOIN checkpoint_items AS i ON i.checkpoint_id = c.id
      WHERE c.account_id = ${accountId} AND c.created_at <= ${at}
        AND NOT EXISTS (SELECT 1 FROM checkpoint_attempts AS a WHERE a.checkpoint_id = c.id)
      ORDER BY place`,
  );
  for (const [testId, asked] of Map.groupBy(items, (item) => item.testId)) {
    const attempt = randomUUID();
    const known = asked.map((item) => knows(item.cardId ?? item.id));
    const score = Math.round((known.filter(Boolean).length / asked.length) * 100);
    sql.run`INSERT INTO checkpoint_attempts VALUES (${attempt}, ${testId}, ${accountId}, ${at},
      ${at + asked.length * 20_000}, ${score})`;
    for (const [place, { id, contents }] of asked.entries()) {
      const said = known[place] ? expectedIn(contents) : mistakeIn(contents);
      sql.run`INSERT INTO attempt_answers VALUES (${attempt}, ${id}, ${Number(known[place])}, ${said})`;
    }
  }
}

/** Most who do not know choose the same wrong answer. */
function mistakeIn(card: CardContents): string {
  switch (card.kind) {
    case 'mcq':
      return card.body.choices.find(({ correct }) => !correct)?.text ?? '';
    case 'matching':
      return card.body.pairs
        .map(({ left }, at, pairs) => `${left} – ${pairs.at(at - 1)?.right}`)
        .join(' · ');
    case 'sequence':
      return card.body.items.toReversed().join(' → ');
    case 'basic':
    case 'cloze':
      return '';
  }
}
