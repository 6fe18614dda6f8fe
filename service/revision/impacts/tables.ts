import type { Migrations } from '../../common/database.ts';

/** What a newer version of a document changes in the cards that were made of it. */
export const impactMigrations: Migrations = {
  area: 'impacts',
  steps: [
    `CREATE TABLE impacts (
      id TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      artifact_id TEXT NOT NULL,
      title TEXT NOT NULL,
      -- The versions of the document that were compared.
      from_version INTEGER NOT NULL,
      to_version INTEGER NOT NULL,
      -- "asked" while an agent words the cards anew.
      status TEXT NOT NULL,
      created_at INTEGER NOT NULL,
      resolved_at INTEGER,
      told_at INTEGER,
      -- Who words them anew.
      run_id TEXT
    ) STRICT;
    CREATE INDEX impacts_of_source ON impacts (account_id, artifact_id);

    CREATE INDEX asked_impacts ON impacts (run_id) WHERE status = 'asked';

    CREATE TABLE impact_changes (
      id TEXT PRIMARY KEY,
      impact_id TEXT NOT NULL REFERENCES impacts ON DELETE CASCADE,
      place INTEGER NOT NULL,
      card_id TEXT NOT NULL,
      deck_id TEXT NOT NULL,
      before TEXT NOT NULL,
      after TEXT,
      source TEXT,
      status TEXT NOT NULL
    ) STRICT;
    CREATE INDEX changes_of_impact ON impact_changes (impact_id, place);
    CREATE INDEX changes_of_deck ON impact_changes (deck_id);

    -- Up to which version a document said nothing new for the cards of somebody.
    CREATE TABLE compared_sources (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      artifact_id TEXT NOT NULL,
      version INTEGER NOT NULL,
      PRIMARY KEY (account_id, artifact_id)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX sources_by_document ON deck_sources (artifact_id);`,
  ],
};
