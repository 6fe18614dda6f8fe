import type { Migrations } from '../common/database.ts';

/** Instants are epoch milliseconds. */
export const taskMigrations: Migrations = {
  area: 'scheduled-tasks',
  steps: [
    `CREATE TABLE scheduled_tasks (
      id TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      name TEXT NOT NULL,
      objective TEXT NOT NULL,
      cron TEXT NOT NULL,
      zone TEXT NOT NULL,
      kind TEXT NOT NULL,
      once_at INTEGER,
      paused INTEGER NOT NULL,
      refused_for TEXT,
      refusals INTEGER NOT NULL DEFAULT 0,
      silent INTEGER NOT NULL,
      example TEXT,
      thread_id TEXT,
      project_id TEXT,
      webhook_url TEXT,
      webhook_token TEXT,
      webhook_origin TEXT,
      created_at INTEGER NOT NULL
    ) STRICT;
    CREATE INDEX scheduled_tasks_of_account ON scheduled_tasks (account_id, created_at);
    CREATE TABLE scheduled_runs (
      id TEXT PRIMARY KEY,
      task_id TEXT NOT NULL REFERENCES scheduled_tasks ON DELETE CASCADE,
      at INTEGER NOT NULL,
      outcome TEXT NOT NULL,
      reason TEXT,
      args TEXT NOT NULL DEFAULT '{}',
      is_trial INTEGER NOT NULL,
      run_id TEXT UNIQUE,
      result TEXT,
      hook_at INTEGER,
      hook_tries INTEGER NOT NULL DEFAULT 0
    ) STRICT;
    CREATE INDEX scheduled_runs_of_task ON scheduled_runs (task_id, at);
    CREATE INDEX scheduled_runs_open ON scheduled_runs (outcome, at)
      WHERE outcome IN ('queued', 'working', 'waiting');
    CREATE INDEX scheduled_hooks ON scheduled_runs (hook_at) WHERE hook_at IS NOT NULL;`,
    `CREATE TABLE mail_grants (
      task_id TEXT NOT NULL REFERENCES scheduled_tasks ON DELETE CASCADE,
      mailbox_id TEXT NOT NULL,
      folders TEXT NOT NULL,
      PRIMARY KEY (task_id, mailbox_id)
    ) STRICT, WITHOUT ROWID;`,
  ],
};
