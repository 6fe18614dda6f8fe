import * as v from 'valibot';
import type { ArtifactHistoryEvent } from '#lib/library/channels.ts';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';
import { storedAuthor, type ArtifactAuthor } from './versions.ts';

/** What happened to artefacts beside their versions: new names, places and rights. */
export const historyMigrations: Migrations = {
  area: 'artifactHistory',
  steps: [
    `CREATE TABLE artifact_history (
      id INTEGER PRIMARY KEY,
      artifact_id TEXT NOT NULL REFERENCES artifacts ON DELETE CASCADE,
      at INTEGER NOT NULL,
      author TEXT,
      event TEXT NOT NULL
    ) STRICT;
    CREATE INDEX history_of_artifact ON artifact_history (artifact_id, id);`,
  ],
};

type WithoutDate<Event> = Event extends unknown ? Omit<Event, 'at' | 'by'> : never;
/** Versions have a table of their own. */
export type HistoryNote = WithoutDate<Exclude<ArtifactHistoryEvent, { kind: 'version' }>>;

/** Call it in the transaction of what happened. Folders have no history. */
export function noteHistory(
  { database: { sql }, clock }: Service,
  artifactId: string,
  author: ArtifactAuthor | null,
  event: HistoryNote,
): void {
  sql.run`INSERT INTO artifact_history (artifact_id, at, author, event)
    VALUES (${artifactId}, ${clock.now()}, ${author && JSON.stringify(author)},
      ${JSON.stringify(event)})`;
}

const historyRows = v.array(
  v.object({
    at: v.number(),
    author: storedAuthor,
    event: v.pipe(v.string(), v.parseJson(), v.looseObject({ kind: v.string() })),
  }),
);

/** The newest first. */
export function historyOf({ database: { sql } }: Service, artifactId: string) {
  const rows = sql.all`SELECT at, author, event FROM artifact_history
    WHERE artifact_id = ${artifactId} ORDER BY id DESC LIMIT 200`;
  return v.parse(historyRows, rows);
}
