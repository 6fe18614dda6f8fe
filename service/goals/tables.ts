import type { Migrations } from '../common/database.ts';

/**
 * What somebody wants to reach, and what they have logged for it. An entry stands on a day of the person's own calendar, and keeps it
 * wherever they go. How far they are is counted whenever somebody asks.
 */
export const goalMigrations: Migrations = {
  area: 'goals',
  steps: [
    `CREATE TABLE goals (
      id TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      title TEXT NOT NULL,
      detail TEXT NOT NULL,
      category TEXT NOT NULL,
      deadline TEXT,
      target TEXT,
      created_at INTEGER NOT NULL,
      done_at INTEGER
    ) STRICT;
    CREATE INDEX goals_of_account ON goals (account_id);

    CREATE TABLE goal_tracks (
      id TEXT PRIMARY KEY,
      goal_id TEXT NOT NULL REFERENCES goals ON DELETE CASCADE,
      name TEXT NOT NULL,
      method TEXT NOT NULL,
      settings TEXT NOT NULL,
      target TEXT,
      since TEXT NOT NULL,
      created_at INTEGER NOT NULL
    ) STRICT;
    CREATE INDEX tracks_of_goal ON goal_tracks (goal_id, created_at);

    CREATE TABLE goal_items (
      id TEXT PRIMARY KEY,
      track_id TEXT NOT NULL REFERENCES goal_tracks ON DELETE CASCADE,
      place INTEGER NOT NULL,
      label TEXT,
      deck_id TEXT,
      planned TEXT NOT NULL
    ) STRICT;
    CREATE INDEX items_of_track ON goal_items (track_id, place);

    CREATE TABLE goal_entries (
      id TEXT PRIMARY KEY,
      track_id TEXT NOT NULL REFERENCES goal_tracks ON DELETE CASCADE,
      item_id TEXT REFERENCES goal_items ON DELETE CASCADE,
      day TEXT NOT NULL,
      at INTEGER NOT NULL,
      client_key TEXT NOT NULL,
      value REAL,
      value2 REAL,
      outcome TEXT,
      distance_m REAL,
      duration_s REAL,
      effort REAL,
      note TEXT,
      UNIQUE (track_id, client_key)
    ) STRICT;
    CREATE INDEX entries_of_track ON goal_entries (track_id, day, at);
    CREATE INDEX entries_of_item ON goal_entries (item_id);

    CREATE TABLE goal_reviews (
      id TEXT PRIMARY KEY,
      goal_id TEXT NOT NULL UNIQUE REFERENCES goals ON DELETE CASCADE,
      name TEXT NOT NULL
    ) STRICT;

    CREATE TABLE plan_proposals (
      id TEXT PRIMARY KEY,
      goal_id TEXT NOT NULL REFERENCES goals ON DELETE CASCADE,
      sentence TEXT NOT NULL,
      changes TEXT NOT NULL,
      made_at INTEGER NOT NULL,
      outcome TEXT
    ) STRICT;
    CREATE INDEX proposals_of_goal ON plan_proposals (goal_id, outcome);`,
    // The keys under which a programme knows a track and its items. One that it dropped, with entries, is hidden.
    `ALTER TABLE goal_tracks ADD COLUMN program_key TEXT;
    ALTER TABLE goal_items ADD COLUMN program_key TEXT;
    ALTER TABLE goal_items ADD COLUMN hidden INTEGER NOT NULL DEFAULT 0;`,
    // Null for tracks that remind by their rhythm.
    `ALTER TABLE goal_tracks ADD COLUMN reminds INTEGER`,
  ],
};
