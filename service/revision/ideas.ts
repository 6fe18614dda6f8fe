import * as v from 'valibot';
import type { Idea } from '#lib/ideas/channels.ts';
import type { Service } from '../common/service.ts';
import { openedSince } from '../library/openedSince.ts';

const WEEK = 7 * 24 * 60 * 60 * 1000;

const deckRows = v.array(v.object({ deckId: v.string(), deckName: v.string() }));

/** A test of a deck that somebody has gone through, and cards on a document that they have just read. */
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
