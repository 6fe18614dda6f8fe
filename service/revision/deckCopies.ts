import { randomUUID } from 'node:crypto';
import type { Service } from '../common/service.ts';
import { makeDeck, type StoredDeck } from './decks.ts';
import { tellRevision } from './tellRevision.ts';

/** A deck as it stands now, for others to revise. Who has learnt a card of it before goes on where they are. */
export function copyDeck(
  service: Service,
  accountId: string,
  { id: originalId, name, subject }: Pick<StoredDeck, 'id' | 'name' | 'subject'>,
): string {
  const id = randomUUID();
  return service.database.transaction(() => {
    makeDeck(
      service,
      accountId,
      { id, name, subject, threadId: null, runId: null, isCopy: true },
      [],
    );
    service.database.sql
      .run`INSERT INTO deck_cards (id, deck_id, place, kind, contents, tags, competence,
        source, updated_at, origin)
      SELECT lower(hex(randomblob(16))), ${id}, place, kind, contents, tags, competence, source,
        ${service.clock.now()}, learnt_as
      FROM deck_cards WHERE deck_id = ${originalId}`;
    return id;
  });
}

/** Whether two decks say the same: then nobody needs another copy. */
export const isSameDeck = (service: Service, one: string, other: string): boolean =>
  one === other || contentsOf(service, one) === contentsOf(service, other);

const contentsOf = ({ database: { sql } }: Service, deckId: string) =>
  sql.get`SELECT json_array(name, subject, (SELECT
      json_group_array(json_array(learnt_as, contents, tags, source) ORDER BY place, id)
      FROM deck_cards WHERE deck_id = ${deckId})) AS contents
    FROM decks WHERE id = ${deckId}`?.['contents'];

/** From then on somebody finds a deck among theirs, to revise only. */
export function giveDeck(service: Service, accountId: string, deckId: string): void {
  service.database.sql.run`INSERT OR IGNORE INTO deck_readers VALUES (${deckId}, ${accountId})`;
  tellRevision(service, accountId);
}
