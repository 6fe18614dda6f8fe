import type { Migrations } from '../common/database.ts';

export const groupMigrations: Migrations = {
  area: 'groups',
  steps: [
    `CREATE TABLE people_groups (
      id TEXT PRIMARY KEY,
      name TEXT NOT NULL,
      created_at INTEGER NOT NULL
    ) STRICT;
    CREATE TABLE group_members (
      group_id TEXT NOT NULL REFERENCES people_groups ON DELETE CASCADE,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      role TEXT NOT NULL,
      PRIMARY KEY (group_id, account_id)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX groups_of_person ON group_members (account_id);`,
  ],
};
