import type { Migrations } from '../../common/database.ts';

/**
 * What the played Microsoft keeps: accounts by their address, with a OneDrive and the sites that they
 * reach. Nothing here belongs to an account of the service.
 */
export const playedMigrations: Migrations = {
  area: 'playedMicrosoft',
  steps: [
    `CREATE TABLE played_accounts (
      email TEXT PRIMARY KEY,
      drive_id TEXT NOT NULL,
      door TEXT NOT NULL DEFAULT 'open',
      is_full INTEGER NOT NULL DEFAULT 0
    ) STRICT, WITHOUT ROWID;
    CREATE TABLE played_tokens (
      hash TEXT PRIMARY KEY,
      email TEXT NOT NULL REFERENCES played_accounts ON DELETE CASCADE,
      kind TEXT NOT NULL,
      about TEXT NOT NULL,
      until INTEGER NOT NULL
    ) STRICT, WITHOUT ROWID;
    CREATE TABLE played_sites (
      id TEXT PRIMARY KEY,
      email TEXT NOT NULL REFERENCES played_accounts ON DELETE CASCADE,
      name TEXT NOT NULL,
      place INTEGER NOT NULL,
      is_searchable INTEGER NOT NULL
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX played_sites_of_account ON played_sites (email, place);
    CREATE TABLE played_drives (
      id TEXT PRIMARY KEY,
      email TEXT NOT NULL REFERENCES played_accounts ON DELETE CASCADE,
      site_id TEXT,
      name TEXT NOT NULL,
      description TEXT,
      root_id TEXT NOT NULL
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX played_drives_of_site ON played_drives (site_id);
    CREATE TABLE played_items (
      id TEXT PRIMARY KEY,
      drive_id TEXT NOT NULL REFERENCES played_drives ON DELETE CASCADE,
      parent_id TEXT,
      name TEXT NOT NULL,
      name_key TEXT NOT NULL,
      is_folder INTEGER NOT NULL,
      size INTEGER NOT NULL,
      sha256 TEXT,
      version INTEGER NOT NULL DEFAULT 1,
      created_at INTEGER NOT NULL,
      modified_at INTEGER NOT NULL,
      modified_by TEXT NOT NULL,
      named_at INTEGER NOT NULL,
      former_name TEXT,
      deleted_at INTEGER,
      opened_by TEXT,
      is_retained INTEGER NOT NULL DEFAULT 0,
      grants TEXT NOT NULL DEFAULT '[]'
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX played_items_by_name ON played_items (parent_id, name_key, id) WHERE deleted_at IS NULL;
    CREATE INDEX played_items_by_date ON played_items (parent_id, modified_at, id) WHERE deleted_at IS NULL;
    CREATE INDEX played_items_by_size ON played_items (parent_id, size, id) WHERE deleted_at IS NULL;
    CREATE INDEX played_items_of_drive ON played_items (drive_id);
    CREATE TABLE played_versions (
      item_id TEXT NOT NULL REFERENCES played_items ON DELETE CASCADE,
      version INTEGER NOT NULL,
      at INTEGER NOT NULL,
      by TEXT NOT NULL,
      size INTEGER NOT NULL,
      sha256 TEXT,
      PRIMARY KEY (item_id, version)
    ) STRICT, WITHOUT ROWID;`,
    `CREATE TABLE played_mailboxes (
      email TEXT PRIMARY KEY REFERENCES played_accounts ON DELETE CASCADE,
      locale TEXT NOT NULL
    ) STRICT, WITHOUT ROWID;
    CREATE TABLE played_mail_folders (
      id TEXT PRIMARY KEY,
      email TEXT NOT NULL REFERENCES played_mailboxes ON DELETE CASCADE,
      parent_id TEXT,
      name TEXT NOT NULL,
      use TEXT,
      place INTEGER NOT NULL
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX played_mail_folders_of_account ON played_mail_folders (email);
    -- A mail that moves leaves its row, so that programs hear of it, and gets another one.
    CREATE TABLE played_mails (
      id TEXT PRIMARY KEY,
      folder_id TEXT NOT NULL REFERENCES played_mail_folders ON DELETE CASCADE,
      since INTEGER NOT NULL,
      gone_at INTEGER,
      is_draft INTEGER NOT NULL,
      mail TEXT NOT NULL
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX played_mails_of_folder ON played_mails (folder_id, since);`,
  ],
};
