import * as v from 'valibot';
import { activityRoutes } from '#lib/activity/channels.ts';
import { ACTIVITY_TIERS, ITEM_ACTS } from '#lib/activity/records.ts';
import type { Area } from '../area/area.ts';
import { words } from '../area/words.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { pageQuery } from '../common/paging.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { latestApprovals, pageOfApprovals } from './approvals.ts';
import { answerItem, assignItem, markAllRead, markItems } from './changes.ts';
import { unreadOf } from './counts.ts';
import {
  attachmentsOfItems,
  fileItem,
  findItem,
  listItems,
  wireItem,
  type PlacedItem,
} from './items.ts';
import { activityMigrations } from './tables.ts';

const MOST_AT_ONCE = 200;

const replyItem = (service: Service, readerId: string, item: PlacedItem | Refusal) =>
  'ok' in item ? item : reply(wireItem(service, readerId, item));

const channels = answerChannels(activityRoutes, {
  'cadence:list': endpoint({
    query: v.object({
      ...pageQuery(50, 200),
      tier: v.optional(v.picklist(ACTIVITY_TIERS), 'active'),
      kinds: v.optional(
        v.pipe(
          v.string(),
          v.transform((kinds) => kinds.split(',')),
        ),
      ),
      assigned: v.optional(v.literal('me')),
      unread: v.optional(v.literal('1')),
    }),
    handle({ service, account, query: { assigned, unread, ...query } }) {
      const page = listItems(service, account.id, {
        ...query,
        isAssigned: assigned !== undefined,
        isUnread: unread !== undefined,
      });
      if (!page.ok) return page;
      const items = page.rows.map((item) => wireItem(service, account.id, item));
      return reply(items, { next: page.next });
    },
  }),
  'cadence:get': endpoint({
    handle: ({ service, account, params }) =>
      replyItem(service, account.id, findItem(service, account.id, params.id) ?? notFound('item')),
  }),
  'cadence:unread': endpoint({
    handle: ({ service, account }) => reply(unreadOf(service, account.id)),
  }),
  // What can be done with a mail that was moved: taking it back, and having its sender's mails stay.
  'cadence:capabilities': endpoint({ handle: () => reply(['undo', 'exception']) }),
  'cadence:mark': endpoint({
    body: v.object({
      ids: v.union([v.literal('all'), v.pipe(v.array(v.string()), v.maxLength(MOST_AT_ONCE))]),
      act: v.picklist(ITEM_ACTS),
    }),
    handle({ service, account, body: { ids, act } }) {
      if (ids !== 'all') return reply({ ids: markItems(service, account.id, ids, act) });
      if (act !== 'read') return refuse(422, 'All of them at once can only be marked as read.');
      return reply({ ids: markAllRead(service, account.id) });
    },
  }),
  'cadence:assign': endpoint({
    body: v.object({ userId: v.nullable(v.string()) }),
    handle: ({ service, account, params, body }) =>
      replyItem(service, account.id, assignItem(service, account.id, params.id, body.userId)),
  }),
  'cadence:answer': endpoint({
    body: v.object({ text: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(4000)) }),
    handle: ({ service, account, params, body }) =>
      replyItem(service, account.id, answerItem(service, account.id, params.id, body.text)),
  }),
  'approvals:list': endpoint({
    handle: ({ service, account }) => reply(latestApprovals(service, account.id)),
  }),
  'approvals:page': endpoint({
    onlyWith: 'limit',
    query: v.object(pageQuery(50, 200)),
    handle({ service, account, query }) {
      const page = pageOfApprovals(service, account.id, query);
      if (!page.ok) return page;
      const { approvals, total, next } = page;
      return reply(approvals, { total, next });
    },
  }),
});

/** What agents and automations leave for a person, in one inbox, and what they ask a yes for. */
export const activityArea: Area = {
  migrations: [activityMigrations],
  channels,
  tells: ['activity.changed', 'approvals.changed'],
  keeps: attachmentsOfItems,
  notices: {
    'activity.assigned': words(
      'Quelqu’un vous a confié ceci.',
      'Somebody has given this to you.',
      'Jemand hat Ihnen dies übergeben.',
      'Qualcuno ti ha affidato questo.',
      'Alguien te ha confiado esto.',
      'Alguém confiou-lhe isto.',
    ),
  },
  onNotice(service, accountId, item) {
    // Those whom the service plays have no inbox to look into.
    if (!service.accounts.find(accountId)?.email.endsWith('@')) fileItem(service, accountId, item);
  },
  goesWith: {
    // What it has left stays, without the way back to it.
    thread({ database }, accountId, threadId) {
      database.transaction(() => {
        const { sql } = database;
        sql.run`UPDATE activity_items SET thread_id = NULL, run_id = NULL
          WHERE thread_id = ${threadId} AND account_id = ${accountId}`;
        sql.run`DELETE FROM approvals WHERE thread_id = ${threadId} AND account_id = ${accountId}`;
      });
    },
  },
};
