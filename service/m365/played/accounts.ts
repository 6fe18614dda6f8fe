import * as v from 'valibot';
import type { Service } from '../../common/service.ts';

/**
 * Who may come in: "factor" asks for a second factor at the next sign-in, "blocked" and "tenant" are
 * what an organisation decides, against all outside programs or against foreign accounts.
 */
export const DOORS = ['open', 'factor', 'blocked', 'tenant'] as const;
export type Door = (typeof DOORS)[number];

const accountRow = v.object({
  email: v.string(),
  /** Of their OneDrive. */
  driveId: v.string(),
  door: v.picklist(DOORS),
  /** There is no room for another byte. */
  isFull: v.pipe(
    v.number(),
    v.transform((value) => value === 1),
  ),
});
export type PlayedAccount = v.InferOutput<typeof accountRow>;

export function findAccount(
  { database: { sql } }: Service,
  email: string,
): PlayedAccount | undefined {
  const row = sql.get`SELECT email, drive_id AS driveId, door, is_full AS isFull
    FROM played_accounts WHERE email = ${email}`;
  return row && v.parse(accountRow, row);
}

export function setDoor(service: Service, email: string, door: Door): void {
  service.database.sql.run`UPDATE played_accounts SET door = ${door} WHERE email = ${email}`;
  // What was handed out before is refused at once, and asked about when it is to be renewed.
  if (door !== 'open')
    service.database.sql.run`DELETE FROM played_tokens
    WHERE email = ${email} AND kind = 'access'`;
}

export function signOutEverywhere({ database: { sql } }: Service, email: string): void {
  sql.run`DELETE FROM played_tokens WHERE email = ${email}`;
}

export function setFull({ database: { sql } }: Service, email: string, isFull: boolean): void {
  sql.run`UPDATE played_accounts SET is_full = ${Number(isFull)} WHERE email = ${email}`;
}

/** "ada.lovelace@example.org" is Ada Lovelace. */
export function personName(email: string): string {
  const [name = ''] = email.split('@');
  return name.replace(/(^|[._-]+)(\p{L})/gu, (_, gap: string, letter: string) => {
    return `${gap ? ' ' : ''}${letter.toUpperCase()}`;
  });
}
