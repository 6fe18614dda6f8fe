import { wordsOf } from '../common/searchText.ts';
import type { Service } from '../common/service.ts';
import { saidIn, type Said } from './fields.ts';

/** Two memories of one place are doubled that share so many of their words. */
const SHARED = 0.8;
const MOST_COMPARED = 10;

interface Placed extends Said {
  id: string;
  accountId: string;
  projectId: string | null;
}

/** Notes which memory says the same as one that was just written, and which no longer does. */
export function markDoubled({ database: { sql } }: Service, memory: Placed): void {
  const { id, accountId, projectId } = memory;
  const said = new Set(wordsOf(saidIn(memory)));
  // Whoever shares so many has one of these; long words are the rarest.
  const enough = Math.floor((1 - SHARED) * said.size) + 1;
  const asks = [...said].toSorted((one, other) => other.length - one.length).slice(0, enough);
  const match = asks.map((word) => `"${word}"`).join(' OR ') || '""';
  const near = sql.all`SELECT id, memories.name, description, body
    FROM memory_words JOIN memories ON memories.place = memory_words.rowid
    WHERE memory_words MATCH ${match} AND account_id = ${accountId} AND id != ${id}
      AND coalesce(project_id, '') = ${projectId ?? ''} AND closed_at IS NULL AND proposed_as IS NULL
    ORDER BY memory_words.rank LIMIT ${MOST_COMPARED}`;
  const doubles = near.flatMap((row) => {
    const [name, description, body] = [row['name'], row['description'], row['body']].map(String);
    const other = new Set(wordsOf(`${name} ${description} ${body}`));
    const shared = said.intersection(other).size;
    return shared >= SHARED * Math.max(said.size, other.size) ? String(row['id']) : [];
  });
  sql.run`UPDATE memories SET duplicate_of = ${doubles[0] ?? null} WHERE id = ${id}`;
  sql.run`UPDATE memories SET duplicate_of = NULL
    WHERE duplicate_of = ${id} AND id NOT IN (SELECT value FROM json_each(${JSON.stringify(doubles)}))`;
}
