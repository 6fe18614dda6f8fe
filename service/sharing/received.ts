import * as v from 'valibot';
import { FOLDER_KIND } from '#lib/library/channels.ts';
import {
  SHARE_PERMISSIONS,
  SHARED_UNSEEN_MAX,
  type SharedFolderView,
  type SharedWithMe,
} from '#lib/sharing/channels.ts';
import { accessToFolder } from '../artifacts/access.ts';
import { findFolder } from '../artifacts/folders.ts';
import { domainOf } from '../artifacts/grants.ts';
import type { Account } from '../common/accounts.ts';
import { iso } from '../common/clock.ts';
import type { Migrations } from '../common/database.ts';
import { pageOf, type PageQuery, type SortKey } from '../common/paging.ts';
import type { Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { part, statement } from '../common/sqlPart.ts';
import { ofKind } from '../library/conditions.ts';
import { nameOf } from '../settings/profile.ts';
import { granteeOf } from './giving.ts';

/** When people last looked at what was shared with them. */
export const seenMigrations: Migrations = {
  area: 'sharedSeen',
  steps: [
    `CREATE TABLE shared_seen (
      account_id TEXT PRIMARY KEY REFERENCES accounts ON DELETE CASCADE,
      at INTEGER NOT NULL
    ) STRICT;`,
  ],
};

const receivedRow = v.object({
  targetId: v.string(),
  ownerId: v.string(),
  title: v.string(),
  kind: v.string(),
  mainPath: v.nullable(v.string()),
  updatedAt: v.nullable(v.number()),
  accountId: v.nullable(v.string()),
  domain: v.nullable(v.string()),
  shareId: v.nullable(v.string()),
  permission: v.picklist(SHARE_PERMISSIONS),
  sharedAt: v.number(),
});
type Received = v.InferOutput<typeof receivedRow>;

/** What others have given to a person themselves, once each, with the most that they may do there. */
function receivedBy(service: Service, { id, email }: Account, kind?: string): Received[] {
  const { database, clock } = service;
  const rows = database.sql.all(
    ...statement(part`SELECT g.target_id AS targetId, g.owner_id AS ownerId,
      coalesce(a.title, f.name) AS title, coalesce(a.kind, ${FOLDER_KIND}) AS kind,
      a.metadata ->> '$.primaryFile' AS mainPath, a.updated_at AS updatedAt,
      g.account_id AS accountId, g.domain, g.share_id AS shareId, g.permission,
      g.created_at AS sharedAt
    FROM grants g LEFT JOIN artifacts a ON a.id = g.target_id AND a.deleted_at IS NULL
      LEFT JOIN folders f ON f.id = g.target_id AND f.deleted_at IS NULL
    WHERE (g.account_id = ${id} OR g.domain = ${domainOf(email)}) AND g.owner_id <> ${id}
      AND (g.expires_at IS NULL OR g.expires_at > ${clock.now()})
      AND (f.id IS NOT NULL OR a.id IS NOT NULL AND ${kind ? ofKind(service, kind) : part`TRUE`})`),
  );
  const things = Map.groupBy(v.parse(v.array(receivedRow), rows), ({ targetId }) => targetId);
  return [...things.values()].flatMap(
    (given) => given.toSorted((one, other) => rankOf(other) - rankOf(one))[0] ?? [],
  );
}

const rankOf = ({ permission }: Received) => SHARE_PERMISSIONS.indexOf(permission);

interface Listed extends PageQuery {
  orderBy: 'shared' | 'name' | 'kind';
  order?: 'asc' | 'desc' | undefined;
  kind?: string | undefined;
}

export function listShared(
  service: Service,
  account: Account,
  { orderBy, order = orderBy === 'name' ? 'asc' : 'desc', kind, ...query }: Listed,
): { ok: true; answer: SharedWithMe } | Refusal {
  const [folders, files] = split(receivedBy(service, account, kind));
  const keys: Record<Listed['orderBy'], (one: Received) => SortKey> = {
    shared: ({ sharedAt, targetId }) => [sharedAt, targetId],
    name: ({ title, targetId }) => [title, targetId],
    kind: ({ kind, title, targetId }) => [kind, title, targetId],
  };
  const page = pageOf(files, { ...query, descending: order === 'desc' }, keys[orderBy]);
  if (!page.ok) return page;
  const items = page.rows.map((one) => ({
    artifactId: one.targetId,
    title: one.title,
    kind: one.kind,
    mainPath: one.mainPath,
    updatedAt: iso(one.updatedAt),
    grantee: one.shareId === null ? granteeOf(service, one) : { kind: 'link' as const },
    permission: one.permission,
    sharedAt: iso(one.sharedAt),
    ownerName: nameOf(service, one.ownerId)?.name ?? '',
  }));
  return {
    ok: true,
    answer: {
      items,
      folders: (kind ?? FOLDER_KIND) === FOLDER_KIND ? folders.map(wireFolder(service)) : [],
      total: page.total,
      next: page.next ?? null,
    },
  };
}

function split(received: readonly Received[]): [folders: Received[], files: Received[]] {
  const isFolder = ({ kind }: Received) => kind === FOLDER_KIND;
  const byName = (one: Received, other: Received) => one.title.localeCompare(other.title);
  return [received.filter(isFolder).toSorted(byName), received.filter((one) => !isFolder(one))];
}

const wireFolder =
  (service: Service) =>
  ({ targetId: id, title: name, ownerId, permission, sharedAt }: Received) => ({
    id,
    name,
    permission,
    sharedAt: iso(sharedAt),
    ownerName: nameOf(service, ownerId)?.name ?? '',
  });

const folderRows = v.array(v.object({ id: v.string(), name: v.string() }));
const artifactRows = v.array(
  v.object({
    id: v.string(),
    title: v.string(),
    kind: v.string(),
    mainPath: v.nullable(v.string()),
    updatedAt: v.pipe(
      v.number(),
      v.transform((at) => iso(at)),
    ),
  }),
);

/** Undefined for whoever may not see it. Folders in it open in the same way. */
export function viewSharedFolder(
  service: Service,
  accountId: string,
  folderId: string,
): SharedFolderView | undefined {
  const folder = findFolder(service, folderId);
  if (!folder || !accessToFolder(service, folder, accountId)) return undefined;
  const { sql } = service.database;
  return {
    folder: { name: folder.name, ownerName: nameOf(service, folder.ownerId)?.name ?? '' },
    folders: v.parse(
      folderRows,
      sql.all`SELECT id, name FROM folders WHERE parent_id = ${folderId} AND deleted_at IS NULL
        ORDER BY name_key, id`,
    ),
    artifacts: v.parse(
      artifactRows,
      sql.all`SELECT id, title, kind, metadata ->> '$.primaryFile' AS mainPath,
          updated_at AS updatedAt
        FROM artifacts WHERE folder_id = ${folderId} AND deleted_at IS NULL ORDER BY title_key, id`,
    ),
  };
}

export function countUnseen(service: Service, account: Account): number {
  const row = service.database.sql.get`SELECT at FROM shared_seen WHERE account_id = ${account.id}`;
  const seenAt = Number(row?.['at'] ?? 0);
  // Whoever came by a link has seen it.
  const unseen = receivedBy(service, account).filter(
    ({ sharedAt, shareId }) => sharedAt > seenAt && shareId === null,
  );
  return Math.min(unseen.length, SHARED_UNSEEN_MAX);
}

export function markSeen(service: Service, account: Account): void {
  const hadNews = countUnseen(service, account) > 0;
  const { database, clock, events } = service;
  database.transaction(() => {
    database.sql.run`INSERT OR REPLACE INTO shared_seen (account_id, at)
      VALUES (${account.id}, ${clock.now()})`;
    // The other pages of the person count anew.
    if (hadNews) events.note(account.id, 'library.shared');
  });
}
