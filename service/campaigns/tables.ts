import type { Migrations } from '../common/database.ts';

export const campaignMigrations: Migrations = {
  area: 'campaigns',
  steps: [
    `CREATE TABLE campaigns (
      id TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      group_id TEXT NOT NULL REFERENCES people_groups ON DELETE CASCADE,
      deck_id TEXT NOT NULL REFERENCES decks ON DELETE CASCADE,
      name TEXT NOT NULL,
      paused INTEGER NOT NULL,
      threshold INTEGER NOT NULL,
      sessions TEXT,
      ends_on TEXT,
      learner_push INTEGER NOT NULL,
      auto_nudge INTEGER NOT NULL,
      weekly_recap INTEGER NOT NULL,
      created_at INTEGER NOT NULL,
      launched_at INTEGER
    ) STRICT;
    CREATE INDEX campaigns_of_group ON campaigns (group_id);
    CREATE INDEX campaigns_of_deck ON campaigns (deck_id);

    CREATE TABLE campaign_people (
      campaign_id TEXT NOT NULL REFERENCES campaigns ON DELETE CASCADE,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      pseudonym TEXT NOT NULL,
      joined_at INTEGER NOT NULL,
      nudged_at INTEGER,
      PRIMARY KEY (campaign_id, account_id)
    ) STRICT, WITHOUT ROWID;

    CREATE TABLE campaign_reveals (
      id INTEGER PRIMARY KEY,
      campaign_id TEXT NOT NULL REFERENCES campaigns ON DELETE CASCADE,
      pseudonym TEXT NOT NULL,
      reason TEXT NOT NULL,
      revealed_by TEXT NOT NULL,
      at INTEGER NOT NULL
    ) STRICT;

    CREATE TABLE campaign_tests (
      id TEXT PRIMARY KEY,
      campaign_id TEXT NOT NULL REFERENCES campaigns ON DELETE CASCADE,
      created_at INTEGER NOT NULL
    ) STRICT;
    CREATE TABLE campaign_test_copies (
      test_id TEXT NOT NULL REFERENCES campaign_tests ON DELETE CASCADE,
      checkpoint_id TEXT NOT NULL REFERENCES checkpoints ON DELETE CASCADE,
      PRIMARY KEY (test_id, checkpoint_id)
    ) STRICT, WITHOUT ROWID;

    -- Groups whose members the service plays, and until when it has.
    CREATE TABLE played_classes (
      group_id TEXT PRIMARY KEY REFERENCES people_groups ON DELETE CASCADE,
      played_until INTEGER NOT NULL
    ) STRICT;`,
    // When somebody left the group: their pseudonym is kept for when they come back.
    `ALTER TABLE campaign_people ADD COLUMN left_at INTEGER`,
  ],
};
