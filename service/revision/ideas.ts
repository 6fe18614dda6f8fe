import * as v from 'valibot';
import type { Idea } from '#lib/ideas/channels.ts';
import type { Service } from '../common/service.ts';
import { openedSince } from '../library/openedSince.ts';
import { zoneOfAccount } from '../settings/profile.ts';
import { dayOf } from './schedule.ts';

const WEEK = 7 * 24 * 60 * 60 * 1000;

const deckRows = v.array(v.object({ deckId: v.string(), deckName: v.string() }));

/**
 * When to revise, a test of a deck that somebody has gone through, and cards on a document that they have just read.
 */
export function revisionIdeas(service: Service, accountId: string): Idea[] {
  const { database, clock } = service;
  const untested = v.parse(
    deckRows,
    database.sql.all`SELECT decks.id AS deckId, name AS deckName FROM decks
      JOIN deck_cards ON deck_cards.deck_id = decks.id AND kind <> 'basic'
      LEFT JOIN card_schedules ON card_id = deck_cards.id
        AND card_schedules.account_id = ${accountId}
      WHERE decks.account_id = ${accountId} AND NOT is_copy AND NOT EXISTS (SELECT 1 FROM checkpoints
        WHERE checkpoints.deck_id = decks.id AND checkpoints.account_id = ${accountId})
      GROUP BY decks.id HAVING count(card_schedules.card_id) = count(*)
      ORDER BY decks.created_at DESC, decks.id`,
  );
  const studied = new Set(
    database.sql.all`SELECT artifact_id AS id FROM deck_sources
      JOIN decks ON decks.id = deck_id WHERE account_id = ${accountId}`.map(({ id }) => id),
  );
  const read = openedSince(service, accountId, 'document', clock.now() - WEEK).filter(
    ({ id }) => !studied.has(id),
  );
  return [
    ...whenToRevise(service, accountId),
    ...untested.map((deck) => ({
      kind: 'checkpoint' as const,
      key: `checkpoint:${deck.deckId}`,
      ...deck,
    })),
    ...read.map(({ id, title }) => ({
      kind: 'studyDoc' as const,
      key: `studyDoc:${id}`,
      artifactId: id,
      title,
    })),
  ];
}

/** So many are an evening's work. */
const MANY_CARDS = 10;
/** Of the last seven days. */
const MOST_DAYS = 5;
const LONG_DAYS = 21;

const revisedRows = v.array(
  v.object({
    deckId: v.string(),
    deckName: v.string(),
    subject: v.string(),
    days: v.number(),
    lastDay: v.number(),
  }),
);

/** Tonight, every morning, or again after a long time. */
function whenToRevise(service: Service, accountId: string): Idea[] {
  const today = dayOf(service.clock.now(), zoneOfAccount(service, accountId));
  const revised = v.parse(
    revisedRows,
    service.database.sql.all`SELECT decks.id AS deckId, name AS deckName,
        coalesce(nullif(subject, ''), name) AS subject,
        count(DISTINCT CASE WHEN day > ${today - 7} THEN day END) AS days, max(day) AS lastDay
      FROM decks JOIN card_answers ON deck_id = decks.id AND card_answers.account_id = ${accountId}
      WHERE decks.account_id = ${accountId} GROUP BY decks.id ORDER BY lastDay DESC, decks.id`,
  );
  // New cards can wait: these are about to be forgotten.
  const fading = new Map(
    service.database.sql.all`SELECT deck_id AS deckId, count(*) AS count FROM card_schedules
      JOIN deck_cards ON deck_cards.id = card_id
      WHERE account_id = ${accountId} AND due_day <= ${today} GROUP BY deck_id`.map(
      ({ deckId, count }) => [String(deckId), Number(count)],
    ),
  );
  const cards = [...fading.values()].reduce((sum, count) => sum + count, 0);
  return [
    ...(cards >= MANY_CARDS ? [{ kind: 'tonight' as const, key: `tonight:${today}` }] : []),
    ...revised
      .filter(({ days }) => days >= MOST_DAYS)
      .map(({ deckId, deckName }) => ({
        kind: 'cadence' as const,
        key: `cadence:${deckId}`,
        deckId,
        deckName,
      })),
    ...revised
      .filter(({ deckId, lastDay }) => today - lastDay >= LONG_DAYS && fading.has(deckId))
      .map(({ deckId, subject, lastDay }) => ({
        kind: 'dormant' as const,
        key: `dormant:${deckId}`,
        deckId,
        subject,
        days: today - lastDay,
      })),
  ];
}
