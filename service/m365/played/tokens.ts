import { randomBytes } from 'node:crypto';
import { hashToken } from '../../common/accounts.ts';
import type { Service } from '../../common/service.ts';

const MINUTE = 60_000;
/** How long each kind of token lives; a code is only on its way from one page to the next. */
const LIVES = {
  code: 5 * MINUTE,
  access: 60 * MINUTE,
  refresh: 90 * 24 * 60 * MINUTE,
  download: 60 * MINUTE,
  upload: 60 * MINUTE,
} as const;
type Kind = keyof typeof LIVES;

export const ACCESS_SECONDS = LIVES.access / 1000;

/** `about` says what the token is good for, such as the file of a download. */
export function giveToken(service: Service, kind: Kind, email: string, about = ''): string {
  const { sql } = service.database;
  const now = service.clock.now();
  const token = randomBytes(32).toString('base64url');
  sql.run`DELETE FROM played_tokens WHERE until <= ${now}`;
  sql.run`INSERT INTO played_tokens (hash, email, kind, about, until)
    VALUES (${hashToken(token)}, ${email}, ${kind}, ${about}, ${now + LIVES[kind]})`;
  return token;
}

export function readToken(
  { database: { sql }, clock }: Service,
  kind: Kind,
  token: string,
): { email: string; about: string } | undefined {
  const row = sql.get`SELECT email, about FROM played_tokens
    WHERE hash = ${hashToken(token)} AND kind = ${kind} AND until > ${clock.now()}`;
  return row && { email: String(row['email']), about: String(row['about']) };
}

/** A code and a refresh token are good for one use. */
export function endToken({ database: { sql } }: Service, token: string): void {
  sql.run`DELETE FROM played_tokens WHERE hash = ${hashToken(token)}`;
}
