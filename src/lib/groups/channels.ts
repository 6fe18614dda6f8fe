import * as v from 'valibot';
import { nextCursorOf, pageQuery, type PageQuery } from '#lib/bridge/channels/paging.ts';
import { route } from '#lib/bridge/channels/route.ts';

export const GROUP_ROLES = ['admin', 'member'] as const;
export type GroupRole = (typeof GROUP_ROLES)[number];

const text = v.fallback(v.string(), '');
const isTrue = v.pipe(
  v.unknown(),
  v.transform((value) => value === true),
);

const groupRecord = v.object({
  id: text,
  name: text,
  /** How many people are in it. */
  members: v.fallback(v.number(), 0),
  myRole: v.fallback(v.nullable(v.picklist(GROUP_ROLES)), null),
  canManage: isTrue,
});
export type Group = v.InferOutput<typeof groupRecord>;

const groupsPage = v.object({
  groups: v.array(groupRecord),
  total: v.optional(v.number()),
  canCreate: isTrue,
});

/** Somebody with an account here. */
const person = v.object({ id: v.string(), name: v.string(), email: v.string() });
export type GroupPerson = v.InferOutput<typeof person>;
const member = v.object({ ...person.entries, role: v.picklist(GROUP_ROLES) });
export type GroupMember = v.InferOutput<typeof member>;

interface OfMember {
  groupId: string;
  userId: string;
}

export const groupRoutes = {
  'groups:list': route<PageQuery, unknown>()({
    method: 'GET',
    address: '/v1/groups',
    query: pageQuery,
    map({ err, res, headers }) {
      if (err) throw err;
      const { groups, total = groups.length, canCreate } = v.parse(groupsPage, res);
      return { groups, total, canCreate, next: nextCursorOf(headers?.link) };
    },
  }),
  'groups:create': route<{ name: string }, { id: string }>()({
    method: 'POST',
    address: '/v1/groups',
    body: ({ name }) => ({ name }),
  }),
  'groups:rename': route<{ groupId: string; name: string }, object>()({
    method: 'PATCH',
    address: '/v1/groups/:groupId',
    body: ({ name }) => ({ name }),
  }),
  'groups:remove': route<{ groupId: string }, object>()({
    method: 'DELETE',
    address: '/v1/groups/:groupId',
  }),
  'groups:members': route<{ groupId: string }, unknown>()({
    method: 'GET',
    address: '/v1/groups/:groupId/members',
    transform: (answer) => v.parse(v.array(member), answer),
  }),
  'groups:putMember': route<OfMember & { role: GroupRole }, object>()({
    method: 'PUT',
    address: '/v1/groups/:groupId/members/:userId',
    body: ({ role }) => ({ role }),
  }),
  'groups:removeMember': route<OfMember, object>()({
    method: 'DELETE',
    address: '/v1/groups/:groupId/members/:userId',
  }),
  /** People who can be added to a group. */
  'groups:candidates': route<{ q?: string }, unknown>()({
    method: 'GET',
    address: '/v1/groups/candidates',
    query: ({ q }) => ({ q: q || undefined }),
    transform: (answer) => v.parse(v.array(person), answer),
  }),
  /** Who shares a group with the person. */
  'colleagues:read': route<{ q?: string; limit?: number }, unknown>()({
    method: 'GET',
    address: '/v1/colleagues',
    query: ({ q, limit }) => ({ q: q || undefined, limit }),
    transform: (answer) => v.parse(v.array(person), answer),
  }),
};
