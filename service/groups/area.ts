import * as v from 'valibot';
import { GROUP_ROLES, groupRoutes } from '#lib/groups/channels.ts';
import type { Area } from '../area/area.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { pageOf, pageQuery } from '../common/paging.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import {
  candidatesFor,
  colleaguesOf,
  findGroup,
  groupsOf,
  makeGroup,
  membersOf,
  peopleLike,
  personOf,
  putMember,
  removeGroup,
  removeMember,
  renameGroup,
} from './groups.ts';
import { groupMigrations } from './tables.ts';

const name = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(120));
const named = v.object({ name });
const asked = v.object({
  q: v.optional(v.string()),
  limit: v.optional(v.pipe(v.string(), v.toNumber(), v.integer(), v.minValue(1), v.maxValue(200))),
});
const done = (refusal: Refusal | undefined) => refusal ?? reply({});

const channels = answerChannels(groupRoutes, {
  'groups:list': endpoint({
    query: v.object(pageQuery(50, 200)),
    handle({ service, account, query }) {
      const page = pageOf(groupsOf(service, account.id), query, ({ name: called, id }) => [
        called.toLowerCase(),
        id,
      ]);
      if (!page.ok) return page;
      const { rows, total, next } = page;
      const groups = rows.map(({ role, ...group }) => ({
        ...group,
        myRole: role,
        canManage: role === 'admin',
      }));
      return reply({ groups, total, canCreate: true }, { next });
    },
  }),
  'groups:create': endpoint({
    body: named,
    handle: ({ service, account, body }) =>
      reply(makeGroup(service, account.id, body.name), { status: 201 }),
  }),
  'groups:rename': endpoint({
    body: named,
    handle: ({ service, account, params, body }) =>
      done(renameGroup(service, account.id, params.groupId, body.name)),
  }),
  'groups:remove': endpoint({
    handle: ({ service, account, params }) =>
      done(removeGroup(service, account.id, params.groupId)),
  }),
  'groups:members': endpoint({
    handle({ service, account, params: { groupId } }) {
      const group = findGroup(service, account.id, groupId);
      if (!group) return notFound('group');
      if (group.role !== 'admin') return refuse(403, 'Only who manages the group sees its people.');
      const people = membersOf(service, groupId).map(({ id, role }) => ({
        ...personOf(service, id),
        role,
      }));
      return reply(people.toSorted((one, other) => one.name.localeCompare(other.name)));
    },
  }),
  'groups:putMember': endpoint({
    body: v.object({ role: v.picklist(GROUP_ROLES) }),
    handle: ({ service, account, params: { groupId, userId }, body: { role } }) =>
      done(putMember(service, account.id, groupId, { userId, role })),
  }),
  'groups:removeMember': endpoint({
    handle: ({ service, account, params: { groupId, userId } }) =>
      done(removeMember(service, account.id, groupId, userId)),
  }),
  'groups:candidates': endpoint({
    query: asked,
    handle: ({ service, account, query: { q, limit } }) =>
      reply(peopleLike(candidatesFor(service, account.id), q, limit)),
  }),
  'colleagues:read': endpoint({
    query: asked,
    handle: ({ service, account, query: { q, limit } }) =>
      reply(peopleLike(colleaguesOf(service, account.id), q, limit)),
  }),
});

/** People who are taught or asked together. */
export const groupsArea: Area = {
  migrations: [groupMigrations],
  channels,
  tells: ['groups.changed'],
};
