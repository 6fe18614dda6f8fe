import * as v from 'valibot';
import { SHARE_PERMISSIONS, type SharePermission } from '#lib/sharing/channels.ts';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';

/**
 * What people have given to others: an artefact, or a folder with all that is below it, also what comes later. To
 * one account, or to every address of a domain.
 */
export const grantMigrations: Migrations = {
  area: 'grants',
  steps: [
    `CREATE TABLE grants (
      id TEXT PRIMARY KEY,
      target_type TEXT NOT NULL,
      target_id TEXT NOT NULL,
      owner_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      account_id TEXT REFERENCES accounts ON DELETE CASCADE,
      domain TEXT,
      permission TEXT NOT NULL,
      share_id TEXT,
      created_at INTEGER NOT NULL,
      expires_at INTEGER
    ) STRICT;
    CREATE INDEX grants_of_target ON grants (target_id);
    CREATE INDEX grants_of_account ON grants (account_id);
    CREATE INDEX grants_of_domain ON grants (domain) WHERE domain IS NOT NULL;
    CREATE INDEX grants_of_owner ON grants (owner_id);
    CREATE INDEX grants_of_share ON grants (share_id) WHERE share_id IS NOT NULL;`,
  ],
};

/** A thing, and the folders above it, from the inside out. */
export interface Place {
  id: string;
  folderId: string | null;
}

export const domainOf = (email: string) => email.slice(email.lastIndexOf('@') + 1).toLowerCase();

const permissions = v.array(v.object({ permission: v.picklist(SHARE_PERMISSIONS) }));

/** The most that a person was given for a thing, by whatever way. */
export function givenPermission(
  { database: { sql }, accounts, clock }: Service,
  { id, folderId }: Place,
  accountId: string,
): SharePermission | undefined {
  const account = accounts.find(accountId);
  if (!account) return undefined;
  const rows = sql.all`WITH RECURSIVE above (id) AS (
      SELECT ${folderId} UNION SELECT parent_id FROM folders JOIN above USING (id))
    SELECT permission FROM grants
    WHERE (target_id = ${id} OR target_id IN (SELECT id FROM above))
      AND (account_id = ${accountId} OR domain = ${domainOf(account.email)})
      AND (expires_at IS NULL OR expires_at > ${clock.now()})`;
  const given = v.parse(permissions, rows).map(({ permission }) => permission);
  return SHARE_PERMISSIONS.findLast((permission) => given.includes(permission));
}

/** Whether anybody beside its owner may open a thing. */
export function isGiven({ database: { sql }, clock }: Service, { id, folderId }: Place): boolean {
  const found = sql.all`WITH RECURSIVE above (id) AS (
      SELECT ${folderId} UNION SELECT parent_id FROM folders JOIN above USING (id))
    SELECT 1 FROM grants
    WHERE (target_id = ${id} OR target_id IN (SELECT id FROM above))
      AND (expires_at IS NULL OR expires_at > ${clock.now()}) LIMIT 1`;
  return found.length > 0;
}

/** The accounts to which a thing was given; those of a domain are all that have an address there. */
export function accountsGiven(
  { database: { sql }, clock }: Service,
  { id, folderId }: Place,
): string[] {
  const rows = sql.all`WITH RECURSIVE above (id) AS (
      SELECT ${folderId} UNION SELECT parent_id FROM folders JOIN above USING (id))
    SELECT DISTINCT a.id FROM grants g JOIN accounts a
      ON a.id = g.account_id OR substr(a.email, -length(g.domain) - 1) = '@' || g.domain
    WHERE (g.target_id = ${id} OR g.target_id IN (SELECT id FROM above))
      AND (g.expires_at IS NULL OR g.expires_at > ${clock.now()})`;
  return rows.map((row) => String(row['id']));
}

const grantRow = v.object({
  id: v.string(),
  targetType: v.picklist(['artifact', 'folder']),
  targetId: v.string(),
  ownerId: v.string(),
  /** One of these two says to whom. */
  accountId: v.nullable(v.string()),
  domain: v.nullable(v.string()),
  permission: v.picklist(SHARE_PERMISSIONS),
  /** The link by which the person came. */
  shareId: v.nullable(v.string()),
  createdAt: v.number(),
  expiresAt: v.nullable(v.number()),
});
export type Grant = v.InferOutput<typeof grantRow>;

/** Those of one thing, or of one link; the oldest first. */
export function grantsOf(
  { database: { sql }, clock }: Service,
  of: { id?: string; targetId?: string; shareId?: string },
): Grant[] {
  const { id = null, targetId = null, shareId = null } = of;
  const rows = sql.all`SELECT id, target_type AS targetType, target_id AS targetId, owner_id AS ownerId,
      account_id AS accountId, domain, permission, share_id AS shareId, created_at AS createdAt,
      expires_at AS expiresAt
    FROM grants
    WHERE (id = ${id} OR target_id = ${targetId} OR share_id = ${shareId})
      AND (expires_at IS NULL OR expires_at > ${clock.now()})
    ORDER BY created_at, id`;
  return v.parse(v.array(grantRow), rows);
}

/** Makes a grant, or changes the one with its id. Whoever it is for hears of it. */
export function keepGrant(service: Service, grant: Grant): void {
  const { id, targetType, targetId, ownerId, accountId, domain, permission, shareId } = grant;
  service.database.transaction(() => {
    service.database.sql.run`INSERT OR REPLACE INTO grants (id, target_type, target_id, owner_id,
        account_id, domain, permission, share_id, created_at, expires_at)
      VALUES (${id}, ${targetType}, ${targetId}, ${ownerId}, ${accountId}, ${domain}, ${permission},
        ${shareId}, ${grant.createdAt}, ${grant.expiresAt})`;
    tellShared(service, holdersOf(service, grant));
  });
}

/** Takes back what was given. Whoever had it hears of it, and their open pages close. */
export function removeGrant(service: Service, grant: Grant): void {
  service.database.transaction(() => {
    service.database.sql.run`DELETE FROM grants WHERE id = ${grant.id}`;
    tellShared(service, holdersOf(service, grant));
  });
}

/** For whoever moves, deletes or restores things of a person: all to whom that person has given any look again. */
export function tellGrantees(service: Service, ownerId: string): void {
  const rows = service.database.sql.all`SELECT DISTINCT a.id FROM grants g JOIN accounts a
      ON a.id = g.account_id OR substr(a.email, -length(g.domain) - 1) = '@' || g.domain
    WHERE g.owner_id = ${ownerId} AND a.id <> ${ownerId}`;
  tellShared(
    service,
    rows.map((row) => String(row['id'])),
  );
}

function tellShared({ events }: Service, accountIds: readonly string[]): void {
  for (const accountId of accountIds) events.note(accountId, 'library.shared');
}

function holdersOf({ accounts }: Service, { accountId, domain, ownerId }: Grant): string[] {
  if (accountId !== null) return [accountId];
  const people = accounts.all().filter(({ email }) => domainOf(email) === domain);
  return people.map(({ id }) => id).filter((id) => id !== ownerId);
}
