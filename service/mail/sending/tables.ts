import type { Migrations } from '../../common/database.ts';

/** The mails that people have sent from here, each with how far it is. */
export const sendMigrations: Migrations = {
  area: 'mail-sends',
  steps: [
    `CREATE TABLE mail_sends (
      -- Of this attempt: who sends the same draft once more begins another one.
      id TEXT PRIMARY KEY,
      item_id TEXT NOT NULL UNIQUE REFERENCES activity_items ON DELETE CASCADE,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      mailbox_id TEXT NOT NULL,
      state TEXT NOT NULL,
      -- When there is something to do about it.
      due_at INTEGER NOT NULL,
      mail TEXT NOT NULL
    ) STRICT;
    CREATE INDEX open_mail_sends ON mail_sends (due_at) WHERE state <> 'kept';`,
  ],
};
