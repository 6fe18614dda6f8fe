import { tierOf, type ActivityTier, type ItemAct, type ItemEvent } from '#lib/activity/records.ts';
import { activityHref } from '#lib/core/routes/activity.ts';
import { accessTo } from '../artifacts/access.ts';
import { findArtifact } from '../artifacts/artifacts.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { colleaguesOf } from '../groups/groups.ts';
import { notify } from '../notifications/notices.ts';
import { give } from '../sharing/giving.ts';
import { tellInbox } from './counts.ts';
import { documentsOf, findItem, readItems, type PlacedItem } from './items.ts';

/** Marks what it can and answers the ids of that: only owners move an item, everybody has a read mark of their own. */
export function markItems(
  service: Service,
  accountId: string,
  ids: readonly string[],
  act: ItemAct,
): string[] {
  return service.database.transaction(() => {
    const items = readItems(service, accountId, ids);
    const changed =
      act === 'read' || act === 'unread'
        ? items.filter((item) => markRead(service, accountId, item, act === 'read'))
        : items.filter((item) => item.ownerId === accountId && move(service, item, act));
    const people = act === 'read' || act === 'unread' ? [accountId] : holdersOf(changed);
    for (const person of people) tellChanged(service, person, changed);
    return changed.map(({ id }) => id);
  });
}

export function markAllRead(service: Service, accountId: string): string[] {
  const { database, clock } = service;
  return database.transaction(() => {
    const rows = database.sql.all`UPDATE activity_places SET opened_at = ${clock.now()}
      WHERE account_id = ${accountId} AND tier = 'active' AND opened_at IS NULL
      RETURNING item_id AS id, schedule_id AS scheduleId`;
    const hasResults = rows.some(({ scheduleId }) => scheduleId !== null);
    if (rows.length > 0) tellInbox(service, accountId, hasResults);
    return rows.map(({ id }) => String(id));
  });
}

function markRead(
  { database: { sql }, clock }: Service,
  accountId: string,
  { id, openedAt, deletedAt }: PlacedItem,
  isRead: boolean,
): boolean {
  if (deletedAt !== null || (openedAt !== null) === isRead) return false;
  sql.run`UPDATE activity_places SET opened_at = ${isRead ? clock.now() : null}
    WHERE account_id = ${accountId} AND item_id = ${id}`;
  return true;
}

type Move = Exclude<ItemAct, 'read' | 'unread'>;

const MOVES: Readonly<Record<Move, { event: ItemEvent; from: readonly ActivityTier[] }>> = {
  archive: { event: 'archived', from: ['active'] },
  unarchive: { event: 'unarchived', from: ['archive'] },
  dismiss: { event: 'removed', from: ['active', 'archive'] },
  restore: { event: 'restored', from: ['trash'] },
};

/** What comes out of the trash goes where it was before. */
function move(service: Service, item: PlacedItem, act: Move): boolean {
  const { event, from } = MOVES[act];
  if (!from.includes(tierOf(item))) return false;
  const { sql } = service.database;
  const now = service.clock.now();
  const archivedAt = act === 'archive' ? now : act === 'unarchive' ? null : item.archivedAt;
  const deletedAt = act === 'dismiss' ? now : null;
  sql.run`UPDATE activity_items SET archived_at = ${archivedAt}, deleted_at = ${deletedAt}
    WHERE id = ${item.id}`;
  sql.run`UPDATE activity_places SET tier = ${tierOf({ archivedAt, deletedAt })}
    WHERE item_id = ${item.id}`;
  noteEvent(service, item.id, event, item.ownerId);
  return true;
}

const ASSIGNED = {
  ownerOnly: refuse(403, 'Only its owner gives an item to somebody.', { reason: 'owner_only' }),
  personal: refuse(422, 'This is for one person alone.', { reason: 'personal' }),
  putAway: refuse(409, 'The item was put away.', { reason: 'put_away' }),
};

/** Gives an item to a colleague, who can then read its documents too, or takes it back. */
export function assignItem(
  service: Service,
  accountId: string,
  id: string,
  userId: string | null,
): PlacedItem | Refusal {
  const item = findItem(service, accountId, id);
  if (!item) return notFound('item');
  if (item.ownerId !== accountId) return ASSIGNED.ownerOnly;
  if (item.kind === 'team' || typeof item.payload['campaignId'] === 'string')
    return ASSIGNED.personal;
  if (tierOf(item) !== 'active') return ASSIGNED.putAway;
  if (item.assigneeId === userId) return item;
  const isColleague = colleaguesOf(service, accountId).some((person) => person.id === userId);
  if (userId !== null && userId !== accountId && !isColleague) return notFound('person');

  const { database, clock } = service;
  database.transaction(() => {
    const at = clock.next();
    const { sql } = database;
    sql.run`DELETE FROM activity_places WHERE item_id = ${id} AND account_id <> ${accountId}`;
    sql.run`UPDATE activity_places SET is_assigned = ${Number(userId === accountId)}
      WHERE item_id = ${id}`;
    sql.run`UPDATE activity_items SET assignee_id = ${userId},
      assigned_at = ${userId === null ? null : at} WHERE id = ${id}`;
    noteEvent(service, id, userId === null ? 'unassigned' : 'reassigned', accountId);
    if (userId !== null && userId !== accountId) {
      sql.run`INSERT INTO activity_places
        VALUES (${userId}, ${id}, 'active', ${item.kind}, ${at}, 1, NULL, NULL)`;
      giveDocuments(service, item, userId);
      const title = item.title;
      notify(service, userId, {
        topic: 'activity.assigned',
        title,
        url: `${activityHref()}?open=${id}`,
      });
    }
    const people = new Set([...holdersOf([item]), ...(userId === null ? [] : [userId])]);
    for (const person of people) tellInbox(service, person, false);
  });
  return findItem(service, accountId, id) ?? notFound('item');
}

/** They stand among what the owner has shared, and can be taken back there. */
function giveDocuments(service: Service, item: PlacedItem, accountId: string): void {
  for (const targetId of documentsOf(item)) {
    const document = findArtifact(service, targetId);
    if (document?.ownerId !== item.ownerId || accessTo(service, document, accountId)) continue;
    const target = { targetType: 'artifact', targetId, ownerId: item.ownerId } as const;
    give(service, target, { accountId, permission: 'viewer' });
  }
}

/** What one of two people says to the item that both have; the other one finds it unread again. */
export function answerItem(
  service: Service,
  accountId: string,
  id: string,
  text: string,
): PlacedItem | Refusal {
  const item = findItem(service, accountId, id);
  if (!item) return notFound('item');
  if (item.assigneeId === null || item.assigneeId === item.ownerId)
    return refuse(409, 'Nobody else has this item.', { reason: 'not_assigned' });
  if (tierOf(item) === 'trash') return ASSIGNED.putAway;
  const { database, clock } = service;
  database.transaction(() => {
    const now = clock.now();
    const answers = [...item.answers, { by: accountId, text, at: now }];
    database.sql
      .run`UPDATE activity_items SET answers = ${JSON.stringify(answers)} WHERE id = ${id}`;
    database.sql.run`UPDATE activity_places
      SET opened_at = CASE account_id WHEN ${accountId} THEN coalesce(opened_at, ${now}) END
      WHERE item_id = ${id}`;
    noteEvent(service, id, 'answered', accountId);
    for (const person of holdersOf([item])) tellChanged(service, person, [item]);
  });
  return findItem(service, accountId, id) ?? notFound('item');
}

interface ItemNews {
  title?: string;
  summary?: string;
  /** Takes the place of what the payload has of these names; undefined removes one. */
  payload: Readonly<Record<string, unknown>>;
  /** Its owner finds it unread again. */
  isUnread?: boolean;
}

/** For whoever has left an item and has more to say. All who have it hear of it. */
export function updateItem(
  service: Service,
  accountId: string,
  id: string,
  { title, summary, payload, isUnread = false }: ItemNews,
): void {
  const { sql, transaction } = service.database;
  transaction(() => {
    const item = findItem(service, accountId, id);
    if (!item) return;
    sql.run`UPDATE activity_items SET title = ${title ?? item.title},
      summary = ${summary ?? item.summary}, payload = ${JSON.stringify({ ...item.payload, ...payload })}
      WHERE id = ${id}`;
    if (isUnread) {
      sql.run`UPDATE activity_places SET opened_at = NULL
        WHERE item_id = ${id} AND account_id = ${item.ownerId}`;
    }
    for (const person of holdersOf([item])) tellChanged(service, person, [item]);
  });
}

function noteEvent(
  { database: { sql }, clock }: Service,
  id: string,
  event: ItemEvent,
  by: string,
): void {
  sql.run`UPDATE activity_items SET last_at = ${clock.now()}, last_event = ${event}, last_by = ${by}
    WHERE id = ${id}`;
}

/** Everybody who has one of them in their inbox. */
const holdersOf = (items: readonly PlacedItem[]): string[] => [
  ...new Set(items.flatMap(({ ownerId, assigneeId }) => [ownerId, assigneeId ?? []].flat())),
];

function tellChanged(service: Service, accountId: string, items: readonly PlacedItem[]): void {
  const own = items.filter(({ ownerId }) => ownerId === accountId);
  if (items.length > 0)
    tellInbox(
      service,
      accountId,
      own.some(({ scheduleId }) => scheduleId !== null),
    );
}
