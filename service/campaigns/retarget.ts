import { plainFront } from '@dovrane/engines/lessons/cards/front.ts';
import type { Service } from '../common/service.ts';
import { cardsOf } from '../revision/decks.ts';
import { tellRevision } from '../revision/tellRevision.ts';
import { peopleOf, type StoredCampaign } from './campaigns.ts';

/** A card comes again today for everybody who takes part. Answers for how many. */
export function retargetForAll(
  service: Service,
  { id, deckId }: StoredCampaign,
  front: string,
): number {
  const { database } = service;
  const cards = cardsOf(service, deckId).filter(
    ({ contents }) => plainFront(contents.front) === front,
  );
  return database.transaction(() => {
    let count = 0;
    for (const { accountId } of peopleOf(service, id)) {
      const changed = cards.flatMap(
        (card) => database.sql.all`UPDATE card_schedules SET due_day = 0
          WHERE account_id = ${accountId} AND card_id = ${card.id} RETURNING card_id`,
      );
      if (changed.length === 0) continue;
      count += 1;
      tellRevision(service, accountId);
    }
    return count;
  });
}
