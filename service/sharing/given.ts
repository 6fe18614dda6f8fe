import * as v from 'valibot';
import { FOLDER_KIND } from '#lib/library/channels.ts';
import {
  SHARE_PERMISSIONS,
  type AccessSummaryItem,
  type Grantee,
  type SharedItem,
} from '#lib/sharing/channels.ts';
import { iso } from '../common/clock.ts';
import { pageOf, type PageQuery } from '../common/paging.ts';
import type { Service } from '../common/service.ts';
import { nameOf } from '../settings/profile.ts';

const givenRow = v.object({
  id: v.string(),
  targetType: v.picklist(['artifact', 'folder']),
  targetId: v.string(),
  title: v.string(),
  kind: v.string(),
  mainPath: v.nullable(v.string()),
  updatedAt: v.nullable(v.number()),
  /** One of these says to whom; without any, to everybody who has the link. */
  accountId: v.nullable(v.string()),
  domain: v.nullable(v.string()),
  email: v.nullable(v.string()),
  permission: v.picklist(SHARE_PERMISSIONS),
  sharedAt: v.number(),
});
type Given = v.InferOutput<typeof givenRow>;

/** All that a person shares: with people, also those who have yet to come, with a domain, and by links. */
function givenBy({ database: { sql }, clock }: Service, ownerId: string): Given[] {
  const now = clock.now();
  const rows = sql.all`WITH given AS (
      SELECT id, target_type, target_id, account_id, domain, NULL AS email, permission, created_at
      FROM grants WHERE owner_id = ${ownerId} AND share_id IS NULL
      UNION ALL
      SELECT id, target_type, target_id, NULL, NULL, email, permission, created_at
      FROM invites WHERE owner_id = ${ownerId} AND accepted = 0 AND expires_at > ${now}
      UNION ALL
      SELECT code, 'artifact', artifact_id, NULL, NULL, NULL, permission, created_at
      FROM share_links WHERE owner_id = ${ownerId} AND revoked_at IS NULL AND for_posts = 0
        AND (expires_at IS NULL OR expires_at > ${now}))
    SELECT g.id, g.target_type AS targetType, g.target_id AS targetId,
      coalesce(a.title, f.name) AS title, coalesce(a.kind, ${FOLDER_KIND}) AS kind,
      a.metadata ->> '$.primaryFile' AS mainPath, a.updated_at AS updatedAt,
      g.account_id AS accountId, g.domain, g.email, g.permission, g.created_at AS sharedAt
    FROM given g LEFT JOIN artifacts a ON a.id = g.target_id AND a.deleted_at IS NULL
      LEFT JOIN folders f ON f.id = g.target_id AND f.deleted_at IS NULL
    WHERE a.id IS NOT NULL OR f.id IS NOT NULL`;
  return v.parse(v.array(givenRow), rows);
}

/** The newest first. A folder stands under its own id, with the kind of folders. */
export function listGiven(service: Service, ownerId: string, query: PageQuery) {
  const page = pageOf(givenBy(service, ownerId), { ...query, descending: true }, (one) => [
    one.sharedAt,
    one.id,
  ]);
  if (!page.ok) return page;
  const items = page.rows.map((one): SharedItem => ({
    artifactId: one.targetId,
    title: one.title,
    kind: one.kind,
    mainPath: one.mainPath,
    updatedAt: iso(one.updatedAt),
    grantee: granteeIn(service, one),
    permission: one.permission,
    sharedAt: iso(one.sharedAt),
  }));
  return { ok: true, answer: { items, total: page.total, next: page.next ?? null } } as const;
}

function granteeIn(service: Service, { accountId, domain, email }: Given): Grantee {
  if (domain !== null) return { kind: 'domain', domain };
  const name = accountId === null ? email : (nameOf(service, accountId)?.name ?? '');
  return name === null ? { kind: 'link' } : { kind: 'person', name };
}

/** How far each thing is open: a link counts more than a domain, and that more than single people. */
export function summaryOf(service: Service, ownerId: string): AccessSummaryItem[] {
  const things = Map.groupBy(givenBy(service, ownerId), ({ targetId }) => targetId);
  return [...things.values()].flatMap((given) => {
    const [first] = given;
    if (!first) return [];
    const { targetType, targetId } = first;
    const people = given.filter(({ accountId, email }) => accountId ?? email).length;
    const hasDomain = given.some(({ domain }) => domain !== null);
    const hasLink = given.some(({ accountId, domain, email }) => !(accountId ?? domain ?? email));
    return [
      { targetType, targetId, kind: hasLink ? 'link' : hasDomain ? 'domain' : 'people', people },
    ];
  });
}
