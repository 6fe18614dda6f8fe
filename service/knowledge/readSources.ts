import { setImmediate } from 'node:timers/promises';
import * as v from 'valibot';
import type { SourceError, SourceStatus } from '#lib/knowledge/channels.ts';
import { placeOfContent } from '../common/contents.ts';
import { lookAgain } from '../common/lookAgain.ts';
import { indexedText } from '../common/searchText.ts';
import type { Service } from '../common/service.ts';
import type { FileReader, Passage } from '../reading/fileReader.ts';
import { tellBase } from './bases.ts';

/** In letters. Of a longer file the beginning is found. */
const MOST_TEXT = 4_000_000;
/** So many passages are written at once: others are answered in between. */
const BATCH = 100;

/**
 * Reads the files that came in, the oldest first, until the service stops. The next start begins anew with the one at
 * which it was.
 */
export function readSources(service: Service, reader: FileReader): { stop(): void } {
  const readOn = async () => {
    while (!service.stopping.aborted) {
      const source = nextSource(service);
      if (!source) return;
      await readSource(service, reader, source);
    }
  };
  return lookAgain(readOn, 'The files of a project cannot be read:');
}

const waitingRow = v.object({
  id: v.string(),
  baseId: v.string(),
  place: v.number(),
  version: v.number(),
  sha256: v.string(),
});
type Waiting = v.InferOutput<typeof waitingRow>;

function nextSource({ database: { sql } }: Service): Waiting | undefined {
  const row = sql.get`SELECT knowledge_sources.id, base_id AS baseId, place, version, sha256
    FROM knowledge_sources JOIN knowledge_bases ON knowledge_bases.id = base_id
    WHERE status NOT IN ('indexed', 'failed') ORDER BY knowledge_sources.created_at LIMIT 1`;
  return row && v.parse(waitingRow, row);
}

async function readSource(service: Service, reader: FileReader, source: Waiting): Promise<void> {
  const file = { place: placeOfContent(service, source.sha256), most: MOST_TEXT, cut: true };
  if (!mark(service, source, 'extracting')) return;
  const read = await reader.read(file, () => {
    try {
      mark(service, source, 'chunking');
    } catch (error) {
      // Nobody waits here who could hear of it; the next state tells the same.
      console.error('How far a file is cannot be stored:', error);
    }
  });
  // The reading ended with the service: the file is still to be read.
  if (service.stopping.aborted) return;
  if (!read.ok) {
    mark(service, source, 'failed', read.code);
    return;
  }
  if (!mark(service, source, 'embedding')) return;
  if (!(await writePassages(service, source, read.passages))) return;
  const { sql, transaction } = service.database;
  transaction(() => {
    const error = read.isBeginning ? 'truncated' : null;
    if (!mark(service, source, 'indexed', error)) return;
    const { id, version } = source;
    sql.run`UPDATE knowledge_sources SET found_version = version, found_name = name,
      passage_count = ${read.passages.length} WHERE id = ${id}`;
    sql.run`DELETE FROM knowledge_passages WHERE source_id = ${id} AND version < ${version}`;
  });
}

/** Nobody finds them before all are there; false when the file was removed or replaced meanwhile, or the service stops. */
export async function writePassages(
  { database: { sql, transaction }, stopping }: Service,
  { id, version, place }: Pick<Waiting, 'id' | 'version' | 'place'>,
  passages: readonly Passage[],
): Promise<boolean> {
  // What a killed service had written already.
  sql.run`DELETE FROM knowledge_passages WHERE source_id = ${id} AND version = ${version}`;
  for (let from = 0; from < passages.length; from += BATCH) {
    if (stopping.aborted) return false;
    const isThere = transaction(() => {
      const same = sql.get`SELECT 1 FROM knowledge_sources
        WHERE id = ${id} AND version = ${version}`;
      if (!same) return false;
      for (const { heading, page, text } of passages.slice(from, from + BATCH)) {
        const { lastInsertRowid } = sql.run`INSERT INTO knowledge_passages
          (source_id, version, heading, page, text)
          VALUES (${id}, ${version}, ${heading}, ${page}, ${text})`;
        sql.run`INSERT INTO passage_words (rowid, place, heading, text) VALUES
          (${lastInsertRowid}, ${`b${place}`}, ${indexedText(heading)}, ${indexedText(text)})`;
      }
      return true;
    });
    if (!isThere) return false;
    await setImmediate();
  }
  return !stopping.aborted;
}

/** Notes how far it is; false when the file was removed or replaced meanwhile. */
function mark(
  service: Service,
  { id, version, baseId }: Waiting,
  status: SourceStatus,
  error: SourceError | null = null,
): boolean {
  const { sql, transaction } = service.database;
  return transaction(() => {
    const { changes } = sql.run`UPDATE knowledge_sources SET status = ${status}, error = ${error}
      WHERE id = ${id} AND version = ${version}`;
    if (changes > 0) tellBase(service, baseId);
    return changes > 0;
  });
}
