import type { Migrations } from '../common/database.ts';

/**
 * An item belongs to one person and can be given to another one. It has a place in the inbox of each of them, with their own read
 * mark; lists and counts read the places alone.
 */
export const activityMigrations: Migrations = {
  area: 'activity',
  steps: [
    `CREATE TABLE activity_items (
      id TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      kind TEXT NOT NULL,
      title TEXT NOT NULL,
      summary TEXT,
      payload TEXT NOT NULL,
      run_id TEXT,
      thread_id TEXT,
      schedule_id TEXT,
      assignee_id TEXT REFERENCES accounts ON DELETE SET NULL,
      assigned_at INTEGER,
      answers TEXT NOT NULL,
      archived_at INTEGER,
      deleted_at INTEGER,
      created_at INTEGER NOT NULL,
      last_at INTEGER NOT NULL,
      last_event TEXT NOT NULL,
      last_by TEXT
    ) STRICT;
    CREATE INDEX items_of_task ON activity_items (schedule_id, created_at)
      WHERE schedule_id IS NOT NULL;
    CREATE INDEX items_of_thread ON activity_items (thread_id) WHERE thread_id IS NOT NULL;
    CREATE INDEX given_items ON activity_items (assignee_id) WHERE assignee_id IS NOT NULL;

    CREATE TABLE activity_places (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      item_id TEXT NOT NULL REFERENCES activity_items ON DELETE CASCADE,
      tier TEXT NOT NULL,
      kind TEXT NOT NULL,
      -- When it came to the person: whatever happens to it later, it stays where they have seen it.
      at INTEGER NOT NULL,
      is_assigned INTEGER NOT NULL,
      -- The task whose result it is, for whoever has that task.
      schedule_id TEXT,
      opened_at INTEGER,
      PRIMARY KEY (account_id, item_id)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX places_in_order ON activity_places (account_id, tier, at);
    CREATE INDEX places_of_item ON activity_places (item_id);
    CREATE INDEX unread_places ON activity_places (account_id, kind, at, is_assigned, schedule_id)
      WHERE opened_at IS NULL AND tier = 'active';

    CREATE TABLE approvals (
      id TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      thread_id TEXT NOT NULL,
      type TEXT NOT NULL,
      subject TEXT NOT NULL,
      tool TEXT,
      outcome TEXT NOT NULL,
      asked_at INTEGER NOT NULL,
      answered_at INTEGER
    ) STRICT;
    CREATE INDEX approvals_in_order ON approvals (account_id, asked_at);
    CREATE INDEX approvals_of_thread ON approvals (thread_id);
    CREATE INDEX open_approvals ON approvals (account_id) WHERE outcome = 'pending';`,
  ],
};
