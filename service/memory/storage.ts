import type { Migrations } from '../common/database.ts';

/** What agents remember of a person: outside of all projects, or in one. Every change leaves a revision. */
export const memoryMigrations: Migrations = {
  area: 'memory',
  steps: [
    `CREATE TABLE memories (
      -- Stands in the index of words.
      place INTEGER PRIMARY KEY,
      id TEXT NOT NULL UNIQUE,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      project_id TEXT,
      type TEXT NOT NULL,
      name TEXT NOT NULL,
      description TEXT NOT NULL,
      body TEXT NOT NULL,
      decay_policy TEXT NOT NULL,
      origin TEXT NOT NULL,
      pinned INTEGER NOT NULL DEFAULT 0,
      version INTEGER NOT NULL,
      thread_id TEXT,
      run_id TEXT,
      message_id TEXT,
      evidence TEXT,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      recalled_at INTEGER,
      recall_count INTEGER NOT NULL DEFAULT 0,
      -- No longer true.
      closed_at INTEGER,
      superseded_by TEXT,
      -- Waits for the person: "create", "update" or "close".
      proposed_as TEXT,
      proposed_for TEXT REFERENCES memories (id) ON DELETE CASCADE,
      proposal_reason TEXT,
      -- Says nearly the same; noted when one of the two is written.
      duplicate_of TEXT REFERENCES memories (id) ON DELETE SET NULL
    ) STRICT;
    CREATE INDEX memories_by_change ON memories (account_id, closed_at, proposed_as, updated_at);
    CREATE INDEX memories_of_project ON memories (project_id, updated_at);
    CREATE INDEX memories_proposed ON memories (account_id, created_at) WHERE proposed_as IS NOT NULL;
    CREATE INDEX memories_pinned ON memories (account_id) WHERE pinned = 1;
    CREATE INDEX memories_proposed_for ON memories (proposed_for) WHERE proposed_for IS NOT NULL;
    CREATE INDEX memories_doubled ON memories (duplicate_of) WHERE duplicate_of IS NOT NULL;
    CREATE UNIQUE INDEX memory_names ON memories (account_id, coalesce(project_id, ''), name)
      WHERE closed_at IS NULL AND proposed_as IS NULL;
    CREATE TABLE memory_revisions (
      memory_id TEXT NOT NULL REFERENCES memories (id) ON DELETE CASCADE,
      version INTEGER NOT NULL,
      at INTEGER NOT NULL,
      written_by TEXT,
      data TEXT NOT NULL,
      PRIMARY KEY (memory_id, version)
    ) STRICT, WITHOUT ROWID;
    -- It keeps the words: from an index without them, deleted ones could be read in the data file.
    CREATE VIRTUAL TABLE memory_words USING fts5(name, words,
      tokenize = 'unicode61 remove_diacritics 2');
    INSERT INTO memory_words (memory_words, rank) VALUES ('secure-delete', 1);
    CREATE TRIGGER forget_memory AFTER DELETE ON memories BEGIN
      DELETE FROM memory_words WHERE rowid = old.place;
    END;`,
  ],
};
