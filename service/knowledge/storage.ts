import type { Migrations } from '../common/database.ts';

/**
 * Files that agents draw on. A source is one file in its newest version; its passages are what is found. While a newer
 * version is read, the passages of the one before still answer: `found_version` says whose count.
 */
export const knowledgeMigrations: Migrations = {
  area: 'knowledge',
  steps: [
    `CREATE TABLE knowledge_bases (
      -- Stands with each passage in the index, so that a search reads no other base.
      place INTEGER PRIMARY KEY,
      id TEXT NOT NULL UNIQUE,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      project_id TEXT NOT NULL UNIQUE,
      updated_at INTEGER NOT NULL
    ) STRICT;
    CREATE INDEX knowledge_of_account ON knowledge_bases (account_id);

    -- Announced, and perhaps received already, but not completed.
    CREATE TABLE knowledge_uploads (
      source_id TEXT PRIMARY KEY,
      base_id TEXT NOT NULL REFERENCES knowledge_bases (id) ON DELETE CASCADE,
      ticket TEXT NOT NULL UNIQUE,
      name TEXT NOT NULL,
      mime_type TEXT NOT NULL,
      size INTEGER NOT NULL,
      sha256 TEXT,
      since INTEGER NOT NULL
    ) STRICT;

    CREATE TABLE knowledge_sources (
      id TEXT PRIMARY KEY,
      base_id TEXT NOT NULL REFERENCES knowledge_bases (id) ON DELETE CASCADE,
      version INTEGER NOT NULL DEFAULT 1,
      name TEXT NOT NULL,
      mime_type TEXT NOT NULL,
      size INTEGER NOT NULL,
      sha256 TEXT NOT NULL,
      created_at INTEGER NOT NULL,
      status TEXT NOT NULL DEFAULT 'queued',
      error TEXT,
      -- Of the version that is found, which may be an older one.
      found_version INTEGER,
      found_name TEXT,
      passage_count INTEGER NOT NULL DEFAULT 0
    ) STRICT;
    CREATE INDEX sources_of_base ON knowledge_sources (base_id, created_at);
    CREATE INDEX sources_to_read ON knowledge_sources (created_at)
      WHERE status NOT IN ('indexed', 'failed');

    CREATE TABLE knowledge_passages (
      id INTEGER PRIMARY KEY,
      source_id TEXT NOT NULL REFERENCES knowledge_sources ON DELETE CASCADE,
      version INTEGER NOT NULL,
      heading TEXT NOT NULL,
      page INTEGER,
      text TEXT NOT NULL
    ) STRICT;
    CREATE INDEX passages_of_source ON knowledge_passages (source_id, version);
    CREATE VIRTUAL TABLE passage_words USING fts5(place, heading, text, content = '',
      contentless_delete = 1, tokenize = 'unicode61 remove_diacritics 2');
    INSERT INTO passage_words (passage_words, rank) VALUES ('rank', 'bm25(0.0, 2.0, 1.0)');
    CREATE TRIGGER forget_passage AFTER DELETE ON knowledge_passages BEGIN
      DELETE FROM passage_words WHERE rowid = old.id;
    END;`,
  ],
};
