import type { KnownCard } from '@dovrane/engines/goals/progress/memorizeProgress.ts';
import * as v from 'valibot';
import type { Service } from '../common/service.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { dueCardIds } from './due.ts';
import { dayOf, recallOn } from './schedule.ts';

const rows = v.array(
  v.object({
    id: v.string(),
    deckId: v.string(),
    state: v.nullable(v.string()),
    isLearned: v.number(),
  }),
);

/** How well somebody knows the cards of some decks today, by deck. */
export function knownCards(
  service: Service,
  accountId: string,
  deckIds: readonly string[],
): ReadonlyMap<string, KnownCard[]> {
  const known = new Map<string, KnownCard[]>(deckIds.map((deckId) => [deckId, []]));
  if (deckIds.length === 0) return known;
  const today = dayOf(service.clock.now(), zoneOfAccount(service, accountId));
  const due = dueCardIds(service, accountId);
  const cards = v.parse(
    rows,
    service.database.sql.all`SELECT deck_cards.id, deck_id AS deckId, state, EXISTS (
        SELECT 1 FROM card_answers WHERE card_id = learnt_as AND account_id = ${accountId}
          AND correct = 1 AND day > (SELECT day FROM card_answers
            WHERE card_id = learnt_as AND account_id = ${accountId} ORDER BY id LIMIT 1)
      ) AS isLearned
      FROM deck_cards
      LEFT JOIN card_schedules ON card_schedules.card_id = learnt_as AND account_id = ${accountId}
      WHERE deck_id IN (SELECT value FROM json_each(${JSON.stringify(deckIds)}))`,
  );
  for (const { id, deckId, state, isLearned } of cards) {
    known.get(deckId)?.push({
      recall: (state === null ? undefined : recallOn(state, today)) ?? 0,
      isLearned: isLearned === 1,
      isDue: due.has(id),
    });
  }
  return known;
}

const reviewRows = v.array(v.object({ id: v.number(), at: v.number(), correct: v.number() }));

/** The latest answers to cards of some decks, also where somebody learnt them in an earlier copy. */
export const latestAnswers = (
  { database: { sql } }: Service,
  accountId: string,
  deckIds: readonly string[],
  limit: number,
) =>
  v.parse(
    reviewRows,
    sql.all`SELECT id, at, correct FROM card_answers WHERE account_id = ${accountId}
        AND (deck_id IN (SELECT value FROM json_each(${JSON.stringify(deckIds)}))
          OR card_id IN (SELECT learnt_as FROM deck_cards
            WHERE deck_id IN (SELECT value FROM json_each(${JSON.stringify(deckIds)}))))
      ORDER BY day DESC, id DESC LIMIT ${limit}`,
  );
