import type { Migrations } from '../common/database.ts';

/**
 * A card belongs to a deck; what somebody has learnt of it belongs to that person and the card. Days are counted in the person's
 * own zone.
 */
export const revisionMigrations: Migrations = {
  area: 'revision',
  steps: [
    `CREATE TABLE decks (
      id TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      name TEXT NOT NULL,
      subject TEXT NOT NULL,
      thread_id TEXT,
      run_id TEXT,
      created_at INTEGER NOT NULL,
      exported_at INTEGER,
      exported_format TEXT
    ) STRICT;
    CREATE INDEX decks_of_account ON decks (account_id);

    CREATE TABLE deck_cards (
      id TEXT PRIMARY KEY,
      deck_id TEXT NOT NULL REFERENCES decks ON DELETE CASCADE,
      place INTEGER NOT NULL,
      kind TEXT NOT NULL,
      contents TEXT NOT NULL,
      tags TEXT NOT NULL,
      competence TEXT,
      source TEXT,
      updated_at INTEGER NOT NULL
    ) STRICT;
    CREATE INDEX cards_of_deck ON deck_cards (deck_id, place);

    CREATE TABLE deck_sources (
      deck_id TEXT NOT NULL REFERENCES decks ON DELETE CASCADE,
      title TEXT NOT NULL,
      artifact_id TEXT NOT NULL,
      version_seen INTEGER NOT NULL,
      instruction TEXT NOT NULL,
      PRIMARY KEY (deck_id, title)
    ) STRICT, WITHOUT ROWID;

    CREATE TABLE deck_readers (
      deck_id TEXT NOT NULL REFERENCES decks ON DELETE CASCADE,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      PRIMARY KEY (deck_id, account_id)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX read_decks ON deck_readers (account_id);

    CREATE TABLE card_schedules (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      card_id TEXT NOT NULL REFERENCES deck_cards ON DELETE CASCADE,
      answers INTEGER NOT NULL,
      due_day INTEGER NOT NULL,
      state TEXT NOT NULL,
      PRIMARY KEY (account_id, card_id)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX schedules_of_card ON card_schedules (card_id);

    CREATE TABLE card_answers (
      id INTEGER PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      card_id TEXT NOT NULL REFERENCES deck_cards ON DELETE CASCADE,
      deck_id TEXT NOT NULL,
      at INTEGER NOT NULL,
      day INTEGER NOT NULL,
      correct INTEGER NOT NULL,
      seconds REAL NOT NULL,
      asked TEXT NOT NULL,
      due_day INTEGER,
      stability REAL NOT NULL
    ) STRICT;
    CREATE INDEX answers_of_account ON card_answers (account_id, day);
    CREATE INDEX answers_of_card ON card_answers (card_id);

    CREATE TABLE checkpoints (
      id TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      deck_id TEXT NOT NULL REFERENCES decks ON DELETE CASCADE,
      title TEXT NOT NULL,
      interval_days INTEGER,
      created_at INTEGER NOT NULL
    ) STRICT;
    CREATE INDEX checkpoints_of_account ON checkpoints (account_id);

    CREATE TABLE checkpoint_items (
      id TEXT PRIMARY KEY,
      checkpoint_id TEXT NOT NULL REFERENCES checkpoints ON DELETE CASCADE,
      place INTEGER NOT NULL,
      card_id TEXT,
      contents TEXT NOT NULL,
      source TEXT
    ) STRICT;
    CREATE INDEX items_of_checkpoint ON checkpoint_items (checkpoint_id, place);

    CREATE TABLE checkpoint_attempts (
      id TEXT PRIMARY KEY,
      checkpoint_id TEXT NOT NULL REFERENCES checkpoints ON DELETE CASCADE,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      started_at INTEGER NOT NULL,
      ended_at INTEGER,
      score INTEGER
    ) STRICT;
    CREATE INDEX attempts_of_checkpoint ON checkpoint_attempts (checkpoint_id, started_at);

    CREATE TABLE attempt_answers (
      attempt_id TEXT NOT NULL REFERENCES checkpoint_attempts ON DELETE CASCADE,
      item_id TEXT NOT NULL REFERENCES checkpoint_items ON DELETE CASCADE,
      correct INTEGER NOT NULL,
      said TEXT NOT NULL,
      PRIMARY KEY (attempt_id, item_id)
    ) STRICT, WITHOUT ROWID;`,
    // A copy of a card knows its original, and what people learn of either is kept under the original's id, also when that is gone.
    `ALTER TABLE decks ADD COLUMN is_copy INTEGER NOT NULL DEFAULT 0;
    ALTER TABLE deck_cards ADD COLUMN origin TEXT;
    ALTER TABLE deck_cards ADD COLUMN learnt_as TEXT GENERATED ALWAYS AS (coalesce(origin, id)) VIRTUAL;
    CREATE INDEX cards_learnt_as ON deck_cards (learnt_as);

    CREATE TABLE kept_schedules (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      card_id TEXT NOT NULL,
      answers INTEGER NOT NULL,
      due_day INTEGER NOT NULL,
      state TEXT NOT NULL,
      PRIMARY KEY (account_id, card_id)
    ) STRICT, WITHOUT ROWID;
    INSERT INTO kept_schedules SELECT account_id, card_id, answers, due_day, state FROM card_schedules;
    DROP TABLE card_schedules;
    ALTER TABLE kept_schedules RENAME TO card_schedules;
    CREATE INDEX schedules_of_card ON card_schedules (card_id);

    CREATE TABLE kept_answers (
      id INTEGER PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      card_id TEXT NOT NULL,
      deck_id TEXT NOT NULL,
      at INTEGER NOT NULL,
      day INTEGER NOT NULL,
      correct INTEGER NOT NULL,
      seconds REAL NOT NULL,
      asked TEXT NOT NULL,
      due_day INTEGER,
      stability REAL NOT NULL
    ) STRICT;
    INSERT INTO kept_answers SELECT id, account_id, card_id, deck_id, at, day, correct, seconds, asked,
      due_day, stability FROM card_answers;
    DROP TABLE card_answers;
    ALTER TABLE kept_answers RENAME TO card_answers;
    CREATE INDEX answers_of_account ON card_answers (account_id, day);
    CREATE INDEX answers_of_card ON card_answers (card_id);

    CREATE TRIGGER forget_card AFTER DELETE ON deck_cards
      WHEN NOT EXISTS (SELECT 1 FROM deck_cards WHERE learnt_as = coalesce(OLD.origin, OLD.id))
    BEGIN
      DELETE FROM card_schedules WHERE card_id = coalesce(OLD.origin, OLD.id);
      DELETE FROM card_answers WHERE card_id = coalesce(OLD.origin, OLD.id);
    END;`,
  ],
};
