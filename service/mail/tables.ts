import type { Migrations } from '../common/database.ts';

/** What is known of the mails in the inbox and among the sent ones. The mails themselves stay where they are. */
export const mailMigrations: Migrations = {
  area: 'mail',
  steps: [
    `CREATE TABLE mail_folders (
      mailbox_id TEXT NOT NULL,
      folder TEXT NOT NULL,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      -- Where the next news begin, in the words of the mail server.
      place TEXT NOT NULL,
      read_at INTEGER NOT NULL,
      PRIMARY KEY (mailbox_id, folder)
    ) STRICT, WITHOUT ROWID;

    CREATE TABLE mails (
      id INTEGER PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      mailbox_id TEXT NOT NULL,
      folder TEXT NOT NULL,
      uid TEXT NOT NULL,
      at INTEGER NOT NULL,
      envelope TEXT NOT NULL,
      UNIQUE (mailbox_id, folder, uid)
    ) STRICT;

    -- The ids of a mail and of those that it refers to: what shares one belongs to one conversation.
    CREATE TABLE mail_ids (
      account_id TEXT NOT NULL,
      message_id TEXT NOT NULL,
      mail_id INTEGER NOT NULL REFERENCES mails ON DELETE CASCADE,
      PRIMARY KEY (account_id, message_id, mail_id)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX ids_of_mail ON mail_ids (mail_id);

    CREATE TABLE mail_people (
      account_id TEXT NOT NULL,
      address TEXT NOT NULL,
      mail_id INTEGER NOT NULL REFERENCES mails ON DELETE CASCADE,
      name TEXT NOT NULL,
      is_sent INTEGER NOT NULL,
      at INTEGER NOT NULL,
      PRIMARY KEY (account_id, address, mail_id)
    ) STRICT, WITHOUT ROWID;
    CREATE INDEX people_of_mail ON mail_people (mail_id);

    CREATE TABLE hidden_contacts (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      address TEXT NOT NULL,
      PRIMARY KEY (account_id, address)
    ) STRICT, WITHOUT ROWID;`,
  ],
};
