import { setImmediate } from 'node:timers/promises';
import * as v from 'valibot';
import { fileCategory } from '#lib/core/files/fileCategory.ts';
import { filesOfArtifact, findArtifact, type Artifact } from '../../artifacts/artifacts.ts';
import { placeOfContent } from '../../common/contents.ts';
import { lookAgain } from '../../common/lookAgain.ts';
import { indexedText } from '../../common/searchText.ts';
import type { Service } from '../../common/service.ts';
import type { FileReader } from '../../reading/fileReader.ts';

/** The first letters of an artefact, by which it is found. */
const MOST_TEXT = 1_000_000;
const BATCH = 100;

/**
 * Reads what was made, changed or renamed, until the service stops. A service that was killed finds the marks again
 * and goes on.
 */
export function keepIndex(service: Service, reader: FileReader): { stop(): void } {
  const readOn = async () => {
    while (!service.stopping.aborted) {
      const rows = waiting(service);
      if (rows.length === 0) return;
      for (const row of rows) {
        const text = await textOf(service, reader, row.artifact);
        // The reading ended with the service: the file is still to be read.
        if (service.stopping.aborted) return;
        store(service, row, text);
      }
      await setImmediate();
    }
  };
  return lookAgain(readOn, 'The library cannot be read for its search:');
}

interface Waiting {
  position: number;
  artifact: Artifact;
}

const rowSchema = v.object({ position: v.number(), id: v.string() });

/** The newest first: people look for what they have just brought in. */
function waiting(service: Service): Waiting[] {
  const rows = service.database.sql.all`SELECT position, artifact_id AS id FROM indexed_artifacts
    WHERE waits ORDER BY position DESC LIMIT ${BATCH}`;
  return v.parse(v.array(rowSchema), rows).flatMap(({ position, id }) => {
    const artifact = findArtifact(service, id);
    return artifact ? { position, artifact } : [];
  });
}

/** Its main file, and what is said in a film; of one without a main file, everything. */
async function textOf(service: Service, reader: FileReader, artifact: Artifact): Promise<string> {
  const { primaryFile } = artifact.metadata;
  const files = filesOfArtifact(service, artifact.id).filter(
    ({ path }) => typeof primaryFile !== 'string' || path === primaryFile || path.endsWith('.vtt'),
  );
  let text = '';
  for (const { path, sha256 } of files) {
    const most = MOST_TEXT - text.length;
    if (most <= 0 || WORDLESS.has(fileCategory({ path }))) continue;
    const read = await reader.read({ place: placeOfContent(service, sha256), most });
    // A protected or broken file is found by its title.
    if (read.ok) text += `${read.text}\n`;
  }
  return text;
}

const WORDLESS: ReadonlySet<string> = new Set(['image', 'audio', 'video']);

function store(service: Service, { position, artifact }: Waiting, text: string): void {
  const { sql, transaction } = service.database;
  transaction(() => {
    const now = findArtifact(service, artifact.id);
    // Deleted for good, and its words with it.
    if (!now) return;
    sql.run`DELETE FROM artifact_words WHERE rowid IN (${position}, ${-position})`;
    sql.run`INSERT INTO artifact_words (rowid, title, text)
      VALUES (${position}, ${indexedText(now.title)}, ${indexedText(text)})`;
    const isOld = Number(now.headVersion !== artifact.headVersion);
    sql.run`UPDATE indexed_artifacts SET waits = ${isOld} WHERE position = ${position}`;
  });
}
