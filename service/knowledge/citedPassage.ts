import * as v from 'valibot';
import { passageSchema, type Passage } from '#lib/knowledge/channels.ts';
import type { Service } from '../common/service.ts';

/** What an answer cites of a file; null when the file has changed since. */
export function citedPassage(
  { database: { sql } }: Service,
  baseId: string,
  sourceId: string,
  passageId: number,
): Passage | null {
  const row = sql.get`SELECT heading, page, text FROM knowledge_passages AS cited
    JOIN knowledge_sources ON knowledge_sources.id = source_id AND found_version = cited.version
    WHERE cited.id = ${passageId} AND source_id = ${sourceId} AND base_id = ${baseId}`;
  return row ? v.parse(passageSchema, row) : null;
}
