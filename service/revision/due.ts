import { cardContents, type CardContents } from '@dovrane/engines/lessons/cards/card.ts';
import { learnerBody } from '@dovrane/engines/lessons/cards/judgeCard.ts';
import * as v from 'valibot';
import type { Service } from '../common/service.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { dueCheckpoints } from './dueCheckpoints.ts';
import { revisionDays, streakUntil } from './revisionDays.ts';
import { dayOf } from './schedule.ts';

/** A deck of 200 new cards would otherwise be due at once. */
const NEW_CARDS_A_DAY = 20;
/** Longer than this nobody thinks about one card. */
const LONGEST_PAUSE = 60;

const dueRow = v.object({
  id: v.string(),
  deckId: v.string(),
  subject: v.string(),
  contents: v.pipe(v.string(), v.parseJson(), cardContents),
  answers: v.number(),
});

/** In which order choices and items of a card are shown, until it has another answer. */
export const seedOf = (cardId: string, answers: number): string => `${cardId} ${answers}`;

/**
 * What is to be revised today, of one deck or of all: first what somebody may soon forget, then what is new. Due is a day: what
 * falls due this evening counts from the morning.
 */
export function dueCardsOf(
  service: Service,
  accountId: string,
  { deckIds, limit = Infinity }: { deckIds?: readonly string[]; limit?: number } = {},
): object[] {
  const asked = dueRows(service, accountId).filter(
    ({ deckId }) => deckIds?.includes(String(deckId)) !== false,
  );
  const rows = eachOnce(asked).slice(0, limit);
  return v.parse(v.array(dueRow), rows).map(({ id, deckId, subject, contents, answers }) => ({
    id,
    deckId,
    subject,
    ...askedCard(id, contents, answers),
  }));
}

/** A card that somebody has in several decks, as copies, is asked once. */
function eachOnce(rows: ReturnType<typeof dueRows>) {
  const known = new Set<unknown>();
  return rows.filter(({ learntAs }) => !known.has(learntAs) && known.add(learntAs));
}

/** What of a card is shown to whoever is asked, after so many answers. */
export function askedCard(id: string, contents: CardContents, answers: number): object {
  const body = learnerBody(contents, seedOf(id, answers));
  return {
    kind: contents.kind,
    front: contents.front,
    answers,
    ...(contents.kind === 'basic' && { back: contents.back }),
    ...(body && { body }),
  };
}

/** Most callers only count them, so nothing is read of the cards yet. */
function dueRows(service: Service, accountId: string) {
  const { sql } = service.database;
  const today = dayOf(service.clock.now(), zoneOfAccount(service, accountId));
  return sql.all`WITH revised AS (
        SELECT id, subject, name FROM decks WHERE (account_id = ${accountId} AND NOT is_copy)
          OR id IN (SELECT deck_id FROM deck_readers WHERE account_id = ${accountId})
      ), begun AS (
        SELECT deck_id, count(*) AS count FROM card_answers
        WHERE account_id = ${accountId} AND day = ${today} AND asked = 'new' GROUP BY deck_id
      ), cards AS (
        SELECT deck_cards.id, learnt_as AS learntAs, deck_cards.deck_id AS deckId, contents, place,
          coalesce(nullif(revised.subject, ''), revised.name) AS subject, answers, due_day AS dueDay,
          row_number() OVER (PARTITION BY deck_cards.deck_id, answers IS NULL ORDER BY place)
            + coalesce(begun.count, 0) AS newToday
        FROM revised JOIN deck_cards ON deck_cards.deck_id = revised.id
        LEFT JOIN begun ON begun.deck_id = revised.id
        LEFT JOIN card_schedules ON card_id = learnt_as AND account_id = ${accountId}
      )
      SELECT id, learntAs, deckId, subject, contents, coalesce(answers, 0) AS answers FROM cards
      WHERE dueDay <= ${today} OR (answers IS NULL AND newToday <= ${NEW_CARDS_A_DAY})
      ORDER BY answers IS NULL, dueDay, place, id`;
}

/** What both tabs of the pages count. */
export const countDue = (service: Service, accountId: string) => ({
  count: eachOnce(dueRows(service, accountId)).length,
  checkpoints: dueCheckpoints(service, accountId),
});

/** The decks of all cards that wait today. */
export const dueCardIds = (service: Service, accountId: string): Map<string, string> =>
  new Map(dueRows(service, accountId).map(({ id, deckId }) => [String(id), String(deckId)]));

/** How many cards of each deck somebody has revised today. */
export function revisedToday(service: Service, accountId: string): Map<string, number> {
  const today = dayOf(service.clock.now(), zoneOfAccount(service, accountId));
  const rows = service.database.sql.all`SELECT deck_id AS deckId, count(DISTINCT card_id) AS count
    FROM card_answers WHERE account_id = ${accountId} AND day = ${today} GROUP BY deck_id`;
  return new Map(rows.map(({ deckId, count }) => [String(deckId), Number(count)]));
}

export function dueCounts(service: Service, accountId: string) {
  const { sql } = service.database;
  const today = dayOf(service.clock.now(), zoneOfAccount(service, accountId));
  const seconds = sql.all`SELECT min(seconds, ${LONGEST_PAUSE}) AS seconds FROM card_answers
      WHERE account_id = ${accountId} ORDER BY day DESC, id DESC LIMIT 100`
    .map((row) => Number(row['seconds']))
    .toSorted((one, other) => one - other);
  return {
    ...countDue(service, accountId),
    streakDays: streakUntil(today, revisionDays(service, accountId, today)),
    /** The median of the last hundred. */
    paceSeconds: seconds[Math.floor(seconds.length / 2)] ?? null,
  };
}
