import { randomUUID } from 'node:crypto';
import * as v from 'valibot';
import { hasContent, type Announced } from '../common/contents.ts';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';

/**
 * What people have handed over, by its digest. Who knows the digest of somebody else's file gets
 * nothing by it: what counts is whose bytes came in.
 */
export const uploadMigrations: Migrations = {
  area: 'uploads',
  steps: [
    `CREATE TABLE uploads (
      account_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      sha256 TEXT NOT NULL,
      size INTEGER NOT NULL,
      ticket TEXT NOT NULL UNIQUE,
      received_at INTEGER,
      PRIMARY KEY (account_id, sha256)
    ) STRICT, WITHOUT ROWID;`,
  ],
};

/** The size of a file that the person has uploaded; undefined when there is none to use. */
export function uploadedSize(
  service: Service,
  accountId: string,
  sha256: string,
): number | undefined {
  const row = service.database.sql.get`SELECT size FROM uploads
    WHERE account_id = ${accountId} AND sha256 = ${sha256} AND received_at IS NOT NULL`;
  return row && hasContent(service, sha256) ? Number(row['size']) : undefined;
}

/** Where the person may now send these bytes. Two browsers with the same file get the same ticket. */
export function ticketFor(
  service: Service,
  accountId: string,
  { sha256, size }: Announced,
): string {
  const row = service.database.sql.get`INSERT INTO uploads
    (account_id, sha256, size, ticket) VALUES (${accountId}, ${sha256}, ${size}, ${randomUUID()})
    ON CONFLICT DO UPDATE SET size = excluded.size, received_at = NULL
    RETURNING ticket`;
  return String(row?.['ticket']);
}

const announcedRow = v.object({ sha256: v.string(), size: v.number() });

export function announcedBy(
  { database: { sql } }: Service,
  accountId: string,
  ticket: string,
): Announced | undefined {
  const row = sql.get`SELECT sha256, size FROM uploads
    WHERE ticket = ${ticket} AND account_id = ${accountId}`;
  return row && v.parse(announcedRow, row);
}

export function markReceived(
  { database: { sql }, clock }: Service,
  accountId: string,
  sha256: string,
): void {
  sql.run`UPDATE uploads SET received_at = ${clock.now()}
    WHERE account_id = ${accountId} AND sha256 = ${sha256}`;
}

/** Nobody may have named yet what came in only now: a message is still being written. */
const GRACE_MS = 24 * 60 * 60 * 1000;

/** The digests of what came in lately. */
export function lateUploads({ database: { sql }, clock }: Service): string[] {
  const rows = sql.all`SELECT DISTINCT sha256 FROM uploads
    WHERE received_at > ${clock.now() - GRACE_MS}`;
  return rows.map((row) => String(row['sha256']));
}
