import * as v from 'valibot';
import type { Service } from '../common/service.ts';

const rows = v.array(v.object({ id: v.string(), title: v.string(), cards: v.number() }));

/** What newer versions of its sources would change in a deck, and nobody has decided on yet. */
export const openImpactsOf = ({ database: { sql } }: Service, deckId: string) =>
  v.parse(
    rows,
    sql.all`SELECT i.id, title, count(*) AS cards FROM impacts AS i
        JOIN impact_changes AS c ON c.impact_id = i.id
      WHERE i.status = 'open' AND c.deck_id = ${deckId} GROUP BY i.id ORDER BY i.created_at DESC`,
  );
