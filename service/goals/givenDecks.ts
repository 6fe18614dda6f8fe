import type { Service } from '../common/service.ts';
import { tellRevision } from '../revision/tellRevision.ts';

/** Cards that a programme has handed out stay with somebody for as long as a track of theirs is learnt with them. */
export function returnDecks(service: Service, accountId: string): void {
  const returned = service.database.sql.all`DELETE FROM deck_readers WHERE account_id = ${accountId}
      AND deck_id IN (SELECT id FROM decks WHERE is_copy)
      AND deck_id NOT IN (SELECT i.deck_id FROM goals AS g JOIN goal_tracks AS t ON t.goal_id = g.id
        JOIN goal_items AS i ON i.track_id = t.id
        WHERE g.account_id = ${accountId} AND i.deck_id IS NOT NULL)
    RETURNING deck_id`;
  if (returned.length > 0) tellRevision(service, accountId);
}
