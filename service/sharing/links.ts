import { randomBytes, scrypt, timingSafeEqual } from 'node:crypto';
import { promisify } from 'node:util';
import * as v from 'valibot';
import { SHARE_PERMISSIONS, type SharePermission } from '#lib/sharing/channels.ts';
import { grantsOf } from '../artifacts/grants.ts';
import { noteHistory } from '../artifacts/history.ts';
import type { Migrations } from '../common/database.ts';
import type { Service } from '../common/service.ts';
import { takeBack } from './giving.ts';

/** Links to artefacts. Whoever knows the code may look, so nobody can guess it. */
export const linkMigrations: Migrations = {
  area: 'shareLinks',
  steps: [
    `CREATE TABLE share_links (
      code TEXT PRIMARY KEY,
      artifact_id TEXT NOT NULL,
      owner_id TEXT NOT NULL REFERENCES accounts ON DELETE CASCADE,
      permission TEXT NOT NULL,
      password TEXT,
      download_allowed INTEGER NOT NULL,
      created_at INTEGER NOT NULL,
      updated_at INTEGER NOT NULL,
      expires_at INTEGER,
      published_at INTEGER,
      revoked_at INTEGER,
      wrong_passwords INTEGER NOT NULL DEFAULT 0,
      waits_until INTEGER NOT NULL DEFAULT 0
    ) STRICT;
    CREATE INDEX links_to_artifact ON share_links (artifact_id);
    CREATE INDEX links_of_owner ON share_links (owner_id);`,
    `ALTER TABLE share_links ADD COLUMN for_posts INTEGER NOT NULL DEFAULT 0;`,
  ],
};

const flag = v.pipe(
  v.number(),
  v.transform((value) => value === 1),
);

const linkRow = v.object({
  code: v.string(),
  artifactId: v.string(),
  ownerId: v.string(),
  permission: v.picklist(SHARE_PERMISSIONS),
  /** Its salt and its hash. */
  password: v.nullable(v.string()),
  downloadAllowed: flag,
  createdAt: v.number(),
  updatedAt: v.number(),
  expiresAt: v.nullable(v.number()),
  /** Until then it opens for people who are signed in. */
  publishedAt: v.nullable(v.number()),
  revokedAt: v.nullable(v.number()),
  waitsUntil: v.number(),
  /** It opens no page: through it, posts of the blog show the pictures of a lesson. */
  forPosts: flag,
});
export type ShareLink = v.InferOutput<typeof linkRow>;

/** The newest first, with those that have ended; the one for posts is nobody's to hand out. */
export function linksTo({ database: { sql } }: Service, artifactId: string): ShareLink[] {
  return readLinks(sql.all`SELECT code, artifact_id AS artifactId, owner_id AS ownerId, permission,
      password, download_allowed AS downloadAllowed, created_at AS createdAt, updated_at AS updatedAt,
      expires_at AS expiresAt, published_at AS publishedAt, revoked_at AS revokedAt,
      waits_until AS waitsUntil, for_posts AS forPosts
    FROM share_links WHERE artifact_id = ${artifactId} AND for_posts = 0 ORDER BY created_at DESC, rowid DESC`);
}

export function findLink({ database: { sql } }: Service, code: string): ShareLink | undefined {
  const [link] =
    readLinks(sql.all`SELECT code, artifact_id AS artifactId, owner_id AS ownerId, permission,
      password, download_allowed AS downloadAllowed, created_at AS createdAt, updated_at AS updatedAt,
      expires_at AS expiresAt, published_at AS publishedAt, revoked_at AS revokedAt,
      waits_until AS waitsUntil, for_posts AS forPosts
    FROM share_links WHERE code = ${code}`);
  return link;
}

const readLinks = (rows: unknown) => v.parse(v.array(linkRow), rows);

export function isOpen({ clock }: Service, { expiresAt, revokedAt }: ShareLink): boolean {
  return revokedAt === null && (expiresAt === null || expiresAt > clock.now());
}

interface NewLink {
  artifactId: string;
  ownerId: string;
  permission: SharePermission;
  password: string | null;
  expiresAt: number | null;
  downloadAllowed: boolean;
  forPosts: boolean;
}

/** The one through which posts show the pictures of a lesson; undefined before there are any. */
export function linkForPosts(service: Service, artifactId: string): ShareLink | undefined {
  const row = service.database.sql.get`SELECT code FROM share_links
    WHERE artifact_id = ${artifactId} AND for_posts = 1 AND revoked_at IS NULL`;
  return row && findLink(service, String(row['code']));
}

export async function makeLink(service: Service, link: NewLink): Promise<string> {
  const { artifactId, ownerId, permission, expiresAt, downloadAllowed, forPosts } = link;
  const code = randomBytes(24).toString('base64url');
  const password = link.password === null ? null : await hashPassword(link.password);
  const now = service.clock.now();
  service.database.transaction(() => {
    service.database.sql
      .run`INSERT INTO share_links (code, artifact_id, owner_id, permission, password,
        download_allowed, created_at, updated_at, expires_at, for_posts)
      VALUES (${code}, ${artifactId}, ${ownerId}, ${permission}, ${password}, ${Number(downloadAllowed)},
        ${now}, ${now}, ${expiresAt}, ${Number(forPosts)})`;
    const grantee = { kind: 'link' } as const;
    noteHistory(
      service,
      artifactId,
      { kind: 'person', id: ownerId },
      { kind: 'shared', grantee, permission },
    );
    service.events.note(ownerId, 'library.changed');
  });
  return code;
}

export function publishLink({ database: { sql }, clock }: Service, { code }: ShareLink): void {
  const now = clock.now();
  sql.run`UPDATE share_links SET published_at = coalesce(published_at, ${now}), updated_at = ${now}
    WHERE code = ${code}`;
}

/** Whoever came by it loses what it gave. */
export function revokeLink(service: Service, { code, artifactId, ownerId }: ShareLink): void {
  const now = service.clock.now();
  service.database.transaction(() => {
    service.database.sql.run`UPDATE share_links SET revoked_at = ${now}, updated_at = ${now}
      WHERE code = ${code}`;
    for (const grant of grantsOf(service, { shareId: code })) takeBack(service, grant);
    const grantee = { kind: 'link' } as const;
    noteHistory(service, artifactId, { kind: 'person', id: ownerId }, { kind: 'revoked', grantee });
    service.events.note(ownerId, 'library.changed');
  });
}

const MOST_WRONG = 10;
const WAIT_MS = 60 * 60_000;

/** How long nobody can try a password; 0 when anybody can. */
export const waitOf = ({ clock }: Service, { waitsUntil }: ShareLink) =>
  Math.max(0, waitsUntil - clock.now());

/** After ten wrong passwords the link waits for an hour, whatever comes then. */
export async function tryPassword(
  { database: { sql }, clock }: Service,
  { code, password }: ShareLink,
  tried: string,
): Promise<'right' | 'wrong' | 'waits'> {
  if (password === null) return 'right';
  const now = clock.now();
  // Counted before it is checked: many tries at once are many tries too.
  const counted = sql.get`UPDATE share_links SET wrong_passwords = (wrong_passwords + 1) % ${MOST_WRONG},
      waits_until = CASE WHEN wrong_passwords + 1 < ${MOST_WRONG} THEN 0 ELSE ${now + WAIT_MS} END
    WHERE code = ${code} AND waits_until <= ${now} RETURNING code`;
  if (!counted) return 'waits';
  const [salt = '', hash = ''] = password.split(':');
  if (!timingSafeEqual(await derive(tried, salt), Buffer.from(hash, 'base64url'))) return 'wrong';
  sql.run`UPDATE share_links SET wrong_passwords = 0, waits_until = 0 WHERE code = ${code}`;
  return 'right';
}

async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(16).toString('base64url');
  return `${salt}:${(await derive(password, salt)).toString('base64url')}`;
}

const scrypted = promisify<string, string, number, Buffer>(scrypt);
/** Signs can be written in several ways that look the same. */
const derive = (password: string, salt: string) => scrypted(password.normalize('NFKC'), salt, 32);
