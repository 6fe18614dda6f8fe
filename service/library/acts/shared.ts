import type { Service } from '../../common/service.ts';
import type { Act } from './record.ts';

/** How many of the things of an act somebody else can open today, by whatever was given of them or above them. */
export function countShared({ database: { sql }, clock }: Service, { id, accountId }: Act): number {
  const row = sql.get`WITH RECURSIVE given (id) AS (
      SELECT target_id FROM grants
        WHERE owner_id = ${accountId} AND (expires_at IS NULL OR expires_at > ${clock.now()})
      UNION SELECT f.id FROM folders f JOIN given ON f.parent_id = given.id)
    SELECT count(*) AS shared FROM library_act_items
    WHERE act_id = ${id} AND (id IN given OR type = 'artifact' AND folder_id IN given)`;
  return Number(row?.['shared']);
}
