import { TRASH_WINDOW_DAYS, type ListFilter } from '#lib/library/channels.ts';
import { dayBoundsOf } from '#lib/core/dates/calendarDay.ts';
import { resolveZone } from '#lib/core/dates/zones.ts';
import { artifactKinds } from '../artifacts/kinds.ts';
import { titleKey } from '../artifacts/titleKey.ts';
import type { Service } from '../common/service.ts';
import { allOf, part, type SqlPart } from '../common/sqlPart.ts';
import { profileValue } from '../settings/profile.ts';
import { matchOfLibrary } from './index/matches.ts';

/** Which artefacts (`a`) and folders (`f`) a list holds: lists ask so, and acts that are for a whole list. */

const DAY_MS = 24 * 60 * 60_000;

export function listedArtifacts(service: Service, accountId: string, filter: ListFilter): SqlPart {
  const { folderId, projectId, kind, q, recency, pinned } = filter;
  const conditions = [part`a.account_id = ${accountId} AND a.deleted_at IS NULL`];
  if (folderId) conditions.push(part`a.folder_id IS ${orNull(folderId)}`);
  if (projectId) conditions.push(part`a.project_id IS ${orNull(projectId)}`);
  if (kind) conditions.push(ofKind(service, kind));
  if (pinned) conditions.push(part`a.pinned = 1`);
  if (recency) conditions.push(part`a.updated_at >= ${beginOf(service, accountId, recency)}`);
  if (q) {
    conditions.push(part`a.id IN (SELECT artifact_id FROM artifact_matches
      WHERE words MATCH ${matchOfLibrary(q)})`);
  }
  return allOf(conditions);
}

/** Artefacts that a person looks for under a kind: presentations may also be documents. */
export function ofKind(service: Service, kind: string): SqlPart {
  const endings = artifactKinds(service)
    .filter((one) => one.kind === kind)
    .flatMap(({ alsoFinds = [] }) => alsoFinds);
  const found = endings.reduce(
    (all, ending) => part`${all} OR a.metadata ->> '$.primaryFile' LIKE ${`%${ending}`}`,
    part`a.kind = ${kind}`,
  );
  return part`(${found})`;
}

/** What a search finds: what fits best has the lowest rank, rounded so that a cursor can name it. */
export function matchesOf(q: string): SqlPart {
  return part`(SELECT artifact_id, round(min(rank), 6) AS rank FROM artifact_matches
    WHERE words MATCH ${matchOfLibrary(q)} GROUP BY artifact_id)`;
}

/** A list shows the folders of the open one, unless it is narrowed to some files. */
export function listedFolders(accountId: string, filter: ListFilter): SqlPart {
  const { folderId, projectId, ...narrowed } = filter;
  if (!folderId || Object.values(narrowed).some(Boolean)) return part`FALSE`;
  const conditions = [
    part`f.account_id = ${accountId} AND f.deleted_at IS NULL`,
    part`f.parent_id IS ${orNull(folderId)}`,
  ];
  if (projectId) conditions.push(part`f.project_id IS ${orNull(projectId)}`);
  return allOf(conditions);
}

interface TrashFilter {
  kind?: string | undefined;
  q?: string | undefined;
}

/** What somebody has deleted; what a folder took along comes back with it. */
export function trashedArtifacts(
  service: Service,
  accountId: string,
  { kind, q }: TrashFilter,
): SqlPart {
  const conditions = [
    part`a.account_id = ${accountId} AND a.deleted_at > ${trashBegin(service.clock.now())}`,
    part`a.deleted_with IS NULL`,
  ];
  if (kind) conditions.push(ofKind(service, kind));
  if (q) conditions.push(part`instr(a.title_key, ${titleKey(q)}) > 0`);
  return allOf(conditions);
}

export function trashedFolders(
  { clock }: Service,
  accountId: string,
  { kind, q }: TrashFilter,
): SqlPart {
  if (kind) return part`FALSE`;
  const conditions = [
    part`f.account_id = ${accountId} AND f.deleted_at > ${trashBegin(clock.now())}`,
    part`f.deleted_with IS NULL`,
  ];
  if (q) conditions.push(part`instr(f.name_key, ${titleKey(q)}) > 0`);
  return allOf(conditions);
}

/** What was deleted before goes for good. */
export const trashBegin = (now: number) => now - TRASH_WINDOW_DAYS * DAY_MS;
export const trashEnd = (deletedAt: number) => deletedAt + TRASH_WINDOW_DAYS * DAY_MS;

const orNull = (id: string) => (id === 'none' ? null : id);

/** Today began where the person is. */
function beginOf(
  service: Service,
  accountId: string,
  recency: NonNullable<ListFilter['recency']>,
): number {
  const now = service.clock.now();
  if (recency !== 'today') return now - (recency === '7d' ? 7 : 30) * DAY_MS;
  return dayBoundsOf(now, resolveZone(profileValue(service, accountId, 'timezone'))).from;
}
