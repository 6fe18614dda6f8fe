import { createHash, randomBytes, randomUUID } from 'node:crypto';
import * as v from 'valibot';
import type { Clock } from './clock.ts';
import type { Database, Migrations } from './database.ts';

const accountRow = v.object({
  id: v.string(),
  email: v.string(),
  /** The language of the pages that the person used last: `fr`, `en`, `de`, `it`, `es` or `pt`. */
  locale: v.string(),
  createdAt: v.number(),
});
export type Account = v.InferOutput<typeof accountRow>;

/** Who has an account here, and which browsers are signed in. */
export interface Accounts {
  /** Makes the account when the address is new. The token goes into the browser's cookie. */
  signIn(email: string, locale: string): { account: Account; token: string };
  /** The account of a session that has not ended. */
  ofToken(token: string): Account | undefined;
  /** What reaches the person outside their pages, such as notices and letters, follows the language of these. */
  speak(accountId: string, locale: string): void;
  find(accountId: string): Account | undefined;
  /** Everybody who ever signed in here. */
  all(): Account[];
  /** Somebody whom the service plays: nobody can sign in as them, and no list of people has them. */
  play(name: string, locale: string): Account;
  signOut(token: string): void;
  /** Calls when a session ends, with its token's hash (`hashToken`); its streams must end too. */
  onSignOut(listener: (tokenHash: string) => void): () => void;
}

export const accountMigrations: Migrations = {
  area: 'accounts',
  steps: [
    `CREATE TABLE accounts (
      id TEXT PRIMARY KEY,
      email TEXT NOT NULL UNIQUE,
      locale TEXT NOT NULL,
      created_at INTEGER NOT NULL
    ) STRICT;
    CREATE TABLE sessions (
      token_hash TEXT PRIMARY KEY,
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      used_at INTEGER NOT NULL
    ) STRICT;`,
  ],
};

/** A browser that was not used for this long signs in again. */
const SESSION_DAYS = 90;
const DAY = 24 * 60 * 60 * 1000;

/** Only the hash of a token is stored: the data file alone signs nobody in. */
export function hashToken(token: string): string {
  return createHash('sha256').update(token).digest('hex');
}

/** `welcome` fills a new account, in the transaction that makes it. */
export function openAccounts(
  { sql, transaction }: Database,
  clock: Clock,
  welcome: (account: Account) => void,
): Accounts {
  const listeners = new Set<(tokenHash: string) => void>();

  const accountFor = (email: string, locale: string): Account => {
    const known = sql.get`SELECT id, email, locale, created_at AS createdAt
      FROM accounts WHERE email = ${email}`;
    if (known) return v.parse(accountRow, known);
    const account = { id: randomUUID(), email, locale, createdAt: clock.now() };
    sql.run`INSERT INTO accounts (id, email, locale, created_at)
      VALUES (${account.id}, ${email}, ${locale}, ${account.createdAt})`;
    welcome(account);
    return account;
  };

  return {
    signIn: (email, locale) =>
      transaction(() => {
        const account = accountFor(email.trim().toLowerCase(), locale);
        const token = randomBytes(32).toString('base64url');
        sql.run`DELETE FROM sessions WHERE used_at < ${clock.now() - SESSION_DAYS * DAY}`;
        sql.run`INSERT INTO sessions (token_hash, account_id, used_at)
          VALUES (${hashToken(token)}, ${account.id}, ${clock.now()})`;
        return { account, token };
      }),
    ofToken(token) {
      const hash = hashToken(token);
      const row = sql.get`SELECT accounts.id, email, locale, created_at AS createdAt, used_at
        FROM sessions JOIN accounts ON accounts.id = account_id
        WHERE token_hash = ${hash} AND used_at >= ${clock.now() - SESSION_DAYS * DAY}`;
      if (!row) return undefined;
      if (clock.now() - Number(row['used_at']) > DAY) {
        sql.run`UPDATE sessions SET used_at = ${clock.now()} WHERE token_hash = ${hash}`;
      }
      return v.parse(accountRow, row);
    },
    speak(accountId, locale) {
      sql.run`UPDATE accounts SET locale = ${locale} WHERE id = ${accountId}`;
    },
    find(accountId) {
      const row = sql.get`SELECT id, email, locale, created_at AS createdAt
        FROM accounts WHERE id = ${accountId}`;
      return row && v.parse(accountRow, row);
    },
    all: () =>
      v.parse(
        v.array(accountRow),
        sql.all`SELECT id, email, locale, created_at AS createdAt FROM accounts
          WHERE email NOT LIKE '%@' ORDER BY created_at`,
      ),
    play(name, locale) {
      const id = randomUUID();
      // No address ends like that. Its words are read as a name.
      const email = `${name.replace(/ /g, '.')}.${id.replace(/\D/g, '')}@`;
      const account = { id, email, locale, createdAt: clock.now() };
      sql.run`INSERT INTO accounts (id, email, locale, created_at)
        VALUES (${id}, ${email}, ${locale}, ${account.createdAt})`;
      return account;
    },
    signOut(token) {
      const hash = hashToken(token);
      sql.run`DELETE FROM sessions WHERE token_hash = ${hash}`;
      for (const tell of listeners) tell(hash);
    },
    onSignOut(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}
