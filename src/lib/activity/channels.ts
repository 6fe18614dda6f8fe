import * as v from 'valibot';
import { nextCursorOf, pageQuery, type PageQuery } from '#lib/bridge/channels/paging.ts';
import { route } from '#lib/bridge/channels/route.ts';
import {
  activityItem,
  activityPage,
  approval,
  type ActivityTier,
  type ActivityUnread,
  type ItemAct,
  type WireActivityItem,
  type WireApproval,
} from './records.ts';

interface ListQuery extends PageQuery {
  tier?: ActivityTier;
  kinds?: readonly string[];
  assigned?: 'me';
  unread?: true;
}

export const activityRoutes = {
  'cadence:list': route<ListQuery, WireActivityItem[]>()({
    method: 'GET',
    address: '/v1/activity',
    query: ({ tier, kinds, assigned, unread, ...page }) => ({
      ...pageQuery(page),
      tier,
      kinds: kinds?.join(','),
      assigned,
      unread: unread ? 1 : undefined,
    }),
    map({ err, res, headers }) {
      if (err) throw err;
      return { ...activityPage(res, nextCursorOf(headers?.link)), etag: headers?.etag ?? null };
    },
  }),
  'cadence:get': route<{ id: string }, WireActivityItem>()({
    method: 'GET',
    address: '/v1/activity/:id',
    transform: (item) => v.parse(activityItem, item),
  }),
  'cadence:unread': route<object, ActivityUnread>()({
    method: 'GET',
    address: '/v1/activity/unread',
  }),
  /** What can be done with mails beside reading them. */
  'cadence:capabilities': route<object, string[]>()({
    method: 'GET',
    address: '/v1/activity/capabilities',
  }),
  /** Answers the ids that it changed. */
  'cadence:mark': route<{ ids: readonly string[] | 'all'; act: ItemAct }, { ids: string[] }>()({
    method: 'POST',
    address: '/v1/activity/marks',
    body: ({ ids, act }) => ({ ids, act }),
  }),
  'cadence:assign': route<{ id: string; userId: string | null }, WireActivityItem>()({
    method: 'PUT',
    address: '/v1/activity/:id/assignee',
    body: ({ userId }) => ({ userId }),
    transform: (item) => v.parse(activityItem, item),
  }),
  /** Something to read for the others who have the item. */
  'cadence:answer': route<{ id: string; text: string }, WireActivityItem>()({
    method: 'POST',
    address: '/v1/activity/:id/answers',
    body: ({ text }) => ({ text }),
    transform: (item) => v.parse(activityItem, item),
  }),

  'approvals:list': route<object, WireApproval[]>()({
    method: 'GET',
    address: '/v1/approvals',
    transform: (approvals) => v.parse(v.array(approval), approvals),
  }),
  'approvals:page': route<PageQuery, WireApproval[]>()({
    method: 'GET',
    address: '/v1/approvals',
    query: pageQuery,
    map({ err, res, headers }) {
      if (err) throw err;
      const approvals = v.parse(v.array(approval), res);
      const total = Number(headers?.['total-count'] ?? approvals.length);
      return { approvals, total, next: nextCursorOf(headers?.link) };
    },
  }),
};
