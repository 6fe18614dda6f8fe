import type { CardResponse } from '@dovrane/engines/lessons/cards/card.ts';
import { judgeCard, type CardVerdict } from '@dovrane/engines/lessons/cards/judgeCard.ts';
import { iso } from '../common/clock.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { findCard, type StoredCard } from './decks.ts';
import { askedCard, seedOf } from './due.ts';
import { dayOf, scheduleNext, startOfDay, type Scheduled } from './schedule.ts';
import { tellRevision } from './tellRevision.ts';

interface Answered {
  response: CardResponse;
  /** How many answers the page knew of this card. */
  answers: number;
  seconds: number;
}

/** Judges an answer and says when the card comes back. Sent twice, or from a second tab, it is judged again and counts once. */
export function answerCard(
  service: Service,
  accountId: string,
  cardId: string,
  { response, answers, seconds }: Answered,
): object | Refusal {
  const card = findCard(service, accountId, cardId);
  if (!card) return notFound('card');
  const verdict = judgeCard(card.contents, response, seedOf(cardId, answers));
  if (!verdict)
    return refuse(422, `This is no answer to a card of the kind ${card.contents.kind}.`);
  return service.database.transaction(() => {
    const known = scheduleOf(service, accountId, cardId);
    const isNew = (known?.answers ?? 0) === answers;
    const next = isNew
      ? countAnswer(service, accountId, card, {
          rating: ratingOf(response, verdict),
          verdict,
          seconds,
        })
      : known;
    return {
      ...verdict,
      back: card.contents.back,
      source: card.source,
      nextDue: next && iso(startOfDay(next.dueDay, zoneOfAccount(service, accountId))),
      again: next?.isSoon
        ? askedCard(cardId, card.contents, isNew ? answers + 1 : (known?.answers ?? 0))
        : null,
    };
  });
}

const ratingOf = (response: CardResponse, { correct }: CardVerdict): 1 | 2 | 3 | 4 =>
  'rating' in response ? response.rating : correct ? 3 : 1;

interface Known extends Pick<Scheduled, 'state' | 'dueDay' | 'isSoon'> {
  answers: number;
}

function scheduleOf(service: Service, accountId: string, cardId: string): Known | undefined {
  const row = service.database.sql.get`SELECT answers, due_day AS dueDay, state FROM card_schedules
    WHERE account_id = ${accountId}
      AND card_id = (SELECT learnt_as FROM deck_cards WHERE id = ${cardId})`;
  if (!row) return undefined;
  const dueDay = Number(row['dueDay']);
  return {
    answers: Number(row['answers']),
    dueDay,
    state: String(row['state']),
    isSoon: dueDay <= dayOf(service.clock.now(), zoneOfAccount(service, accountId)),
  };
}

interface Given {
  rating: 1 | 2 | 3 | 4;
  verdict: Pick<CardVerdict, 'correct'>;
  seconds: number;
}

/** For answers that somebody gave to a card, in a session or in a test. */
export function countAnswer(
  service: Service,
  accountId: string,
  card: Pick<StoredCard, 'id' | 'deckId'>,
  given: Given,
): Scheduled {
  const next = storeAnswer(service, accountId, card, given);
  tellRevision(service, accountId);
  return next;
}

/** The same at some time, of somebody who has no page open. */
export function storeAnswer(
  service: Service,
  accountId: string,
  { id, deckId }: Pick<StoredCard, 'id' | 'deckId'>,
  given: Given,
  at = service.clock.now(),
): Scheduled {
  const { sql } = service.database;
  const known = scheduleOf(service, accountId, id);
  const zone = zoneOfAccount(service, accountId);
  const day = dayOf(at, zone);
  const next = scheduleNext({ cardId: id, state: known?.state }, given.rating, { at, zone });
  sql.run`INSERT INTO card_schedules VALUES (${accountId},
      (SELECT learnt_as FROM deck_cards WHERE id = ${id}), 1, ${next.dueDay}, ${next.state})
    ON CONFLICT (account_id, card_id) DO UPDATE SET answers = answers + 1,
      due_day = excluded.due_day, state = excluded.state`;
  sql.run`INSERT INTO card_answers (account_id, card_id, deck_id, at, day, correct, seconds, asked,
      due_day, stability)
    VALUES (${accountId}, (SELECT learnt_as FROM deck_cards WHERE id = ${id}), ${deckId}, ${at}, ${day}, ${Number(given.verdict.correct)},
      ${given.seconds}, ${askedOn(service, accountId, id, day)}, ${known?.dueDay ?? null},
      ${next.stability})`;
  return next;
}

/** A first answer, a repetition on the same day, or one to a card that was due: only these tell how much is remembered. */
function askedOn(
  { database: { sql } }: Service,
  accountId: string,
  cardId: string,
  day: number,
): 'new' | 'again' | 'due' {
  const last = sql.get`SELECT max(day) AS day FROM card_answers
    WHERE account_id = ${accountId}
      AND card_id = (SELECT learnt_as FROM deck_cards WHERE id = ${cardId})`;
  if (last?.['day'] == null) return 'new';
  return Number(last['day']) === day ? 'again' : 'due';
}
