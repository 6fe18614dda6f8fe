import type { Migrations } from '../common/database.ts';

/**
 * A version is fixed once it is published, and the newest one without `published_at` is the draft. An enrolment outlives the goal
 * that it brought, and knows the version that its person follows.
 */
export const programMigrations: Migrations = {
  area: 'programs',
  steps: [
    `CREATE TABLE programs (
      id TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      title TEXT NOT NULL,
      summary TEXT,
      archived INTEGER NOT NULL DEFAULT 0,
      created_at INTEGER NOT NULL,
      changes INTEGER NOT NULL DEFAULT 0
    ) STRICT;
    CREATE INDEX programs_of_account ON programs (account_id);

    CREATE TABLE program_versions (
      id TEXT PRIMARY KEY,
      program_id TEXT NOT NULL REFERENCES programs ON DELETE CASCADE,
      number INTEGER NOT NULL,
      spec TEXT NOT NULL,
      published_at INTEGER,
      UNIQUE (program_id, number)
    ) STRICT;

    -- The copies of decks that a published version hands out, by their keys in the plan.
    CREATE TABLE program_decks (
      version_id TEXT NOT NULL REFERENCES program_versions ON DELETE CASCADE,
      key TEXT NOT NULL,
      deck_id TEXT NOT NULL REFERENCES decks ON DELETE CASCADE,
      PRIMARY KEY (version_id, key)
    ) STRICT, WITHOUT ROWID;

    CREATE TABLE program_sessions (
      id TEXT PRIMARY KEY,
      program_id TEXT NOT NULL REFERENCES programs ON DELETE CASCADE,
      version_id TEXT NOT NULL REFERENCES program_versions ON DELETE CASCADE,
      title TEXT NOT NULL,
      mode TEXT NOT NULL,
      starts_on TEXT NOT NULL,
      ends_on TEXT,
      status TEXT NOT NULL,
      max_participants INTEGER NOT NULL,
      link_token TEXT NOT NULL UNIQUE,
      created_at INTEGER NOT NULL,
      changes INTEGER NOT NULL DEFAULT 0
    ) STRICT;
    CREATE INDEX sessions_of_program ON program_sessions (program_id);

    CREATE TABLE program_followers (
      session_id TEXT NOT NULL REFERENCES program_sessions ON DELETE CASCADE,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      PRIMARY KEY (session_id, account_id)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX sessions_of_follower ON program_followers (account_id);

    CREATE TABLE program_enrolments (
      id TEXT PRIMARY KEY,
      session_id TEXT NOT NULL REFERENCES program_sessions ON DELETE CASCADE,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      status TEXT NOT NULL,
      goal_id TEXT REFERENCES goals ON DELETE SET NULL,
      version_id TEXT NOT NULL REFERENCES program_versions ON DELETE CASCADE,
      offered_id TEXT REFERENCES program_versions ON DELETE SET NULL,
      starts_on TEXT,
      cadence_events TEXT NOT NULL DEFAULT '[]',
      invited_at INTEGER NOT NULL,
      joined_at INTEGER,
      left_at INTEGER,
      -- Who left took back what they had shared.
      withdrawn INTEGER NOT NULL DEFAULT 0,
      UNIQUE (session_id, account_id)
    ) STRICT;
    CREATE INDEX enrolments_of_account ON program_enrolments (account_id);
    CREATE INDEX enrolments_of_goal ON program_enrolments (goal_id);

    CREATE TABLE program_shares (
      id TEXT PRIMARY KEY,
      enrolment_id TEXT NOT NULL REFERENCES program_enrolments ON DELETE CASCADE,
      -- Who may look.
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      scope TEXT NOT NULL,
      track_keys TEXT NOT NULL,
      level TEXT NOT NULL,
      UNIQUE (enrolment_id, account_id)
    ) STRICT;
    CREATE INDEX shares_with_account ON program_shares (account_id);`,
    // The keys of tracks that somebody had taken out when they took a newer version: no later one brings them back.
    `ALTER TABLE program_enrolments ADD COLUMN removed_tracks TEXT NOT NULL DEFAULT '[]';
    -- Of somebody whom the service plays: the day from which they go on.
    ALTER TABLE program_enrolments ADD COLUMN played_until TEXT;`,
  ],
};
