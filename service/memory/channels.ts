import * as v from 'valibot';
import {
  MEMORY_KINDS,
  MEMORY_REVIEW_REASONS,
  MEMORY_SCOPES,
  memoryRoutes,
  pinIsSuspended,
  type WireMemory,
} from '#lib/memory/channels.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { listPosition } from '../common/paging.ts';
import { notFound, refuse, type Refusal } from '../common/refusal.ts';
import type { Service } from '../common/service.ts';
import { projects } from '../projects/projects.ts';
import { eraseScope } from './erasing.ts';
import {
  countMemories,
  countReview,
  listMemories,
  listProposals,
  listReview,
  memoryStats,
} from './lists.ts';
import {
  addMemory,
  AGENT_ID,
  changeMemories,
  findMemory,
  memoryNamed,
  refuseOld,
  removeMemory,
  rewriteMemory,
  wireMemory,
  type Memory,
} from './memories.ts';
import { memoryFields } from './memoryFields.ts';
import { acceptProposal, rejectProposal } from './proposals.ts';
import { restoreRevision, revisionsOf } from './revisions.ts';

const MOST_AT_ONCE = 10_000;

/** A part of a list, by places. */
const stretch = {
  start: v.optional(listPosition, '0'),
  limit: v.optional(
    v.pipe(
      listPosition,
      v.minValue(1),
      v.transform((limit) => Math.min(limit, MOST_AT_ONCE)),
    ),
    '50',
  ),
};
const total = v.optional(v.string());
/** Empty for the place outside of projects. */
const place = v.pipe(
  v.string(),
  v.transform((id) => id || null),
);

const placed = {
  projectId: v.optional(v.nullable(v.string())),
  pinned: v.optional(v.boolean()),
};

export const memoryChannels = answerChannels(memoryRoutes, {
  'memory:list': endpoint({
    query: v.object({
      ...stretch,
      total,
      type: v.optional(v.picklist(MEMORY_KINDS)),
      q: v.optional(v.pipe(v.string(), v.trim()), ''),
      name: v.optional(v.pipe(v.string(), v.trim()), ''),
      projectId: v.optional(place),
    }),
    handle({ service, account, query }) {
      const rows = listMemories(service, account.id, query).map(wireMemory);
      const total = query.total && countMemories(service, account.id, query);
      return reply<WireMemory[] | { rows: WireMemory[]; total: number }>(
        typeof total === 'number' ? { rows, total } : rows,
      );
    },
  }),
  'memory:get': endpoint({
    handle({ service, account, params: { id } }) {
      const memory = findMemory(service, account.id, id);
      return memory ? reply(wireMemory(memory)) : notFound('memory');
    },
  }),
  'memory:findByName': endpoint({
    query: v.object({ name: v.string(), projectId: v.optional(place, '') }),
    handle({ service, account, query: { name, projectId } }) {
      const memory = memoryNamed(service, account.id, projectId, name);
      return memory ? reply(wireMemory(memory)) : notFound('memory');
    },
  }),
  'memory:create': endpoint({
    body: v.object({ ...memoryFields, ...placed }),
    handle({ service, account, body: { projectId = null, pinned = false, ...body } }) {
      if (!isPlace(service, account.id, projectId)) return notFound('project');
      const added = changeMemories(service, account.id, () =>
        addMemory(service, account.id, { ...body, projectId, pinned, origin: 'person' }),
      );
      return 'ok' in added ? added : reply({ id: added.id }, { status: 201 });
    },
  }),
  'memory:update': endpoint({
    body: v.partial(v.object({ ...memoryFields, ...placed })),
    handle({ service, account, params: { id }, body, ifMatch }) {
      const { projectId, pinned, ...texts } = body;
      if (!isPlace(service, account.id, projectId ?? null)) return notFound('project');
      // A pin alone takes nothing over: what an agent wrote stays its own.
      const isWritten = Object.keys(texts).length > 0 || projectId !== undefined;
      return change(service, account.id, id, ifMatch, (memory) =>
        rewriteMemory(service, memory, {
          ...texts,
          ...(projectId !== undefined && { projectId }),
          ...(pinned !== undefined && { pinned }),
          ...(isWritten && { origin: 'person' }),
        }),
      );
    },
  }),
  'memory:remove': endpoint({
    handle: ({ service, account, params: { id } }) =>
      change(service, account.id, id, undefined, (memory) => {
        removeMemory(service, memory);
        return memory;
      }),
  }),
  'memory:revisions': endpoint({
    query: v.object({ ...stretch, total }),
    handle({ service, account, params: { id }, query }) {
      const memory = findMemory(service, account.id, id);
      if (!memory) return notFound('memory');
      const revisions = revisionsOf(service, memory, query);
      return reply(query.total ? revisions : revisions.rows);
    },
  }),
  'memory:restoreRevision': endpoint({
    handle: ({ service, account, params: { id, version }, ifMatch }) =>
      change(service, account.id, id, ifMatch, (memory) =>
        restoreRevision(service, memory, Number(version)),
      ),
  }),
  'memory:rePin': endpoint({
    handle: ({ service, account, params: { id }, ifMatch }) =>
      change(service, account.id, id, ifMatch, (memory) =>
        pinIsSuspended(memory)
          ? rewriteMemory(service, memory, { origin: 'person' })
          : refuse(409, 'Its pin holds, or it has none.', { reason: 'memory-pin-not-suspended' }),
      ),
  }),
  'memory:proposals': endpoint({
    query: v.object(stretch),
    handle({ service, account, query }) {
      const { rows, total } = listProposals(service, account.id, query);
      return reply({ rows: rows.map(wireMemory), total });
    },
  }),
  'memory:accept': endpoint({
    handle: ({ service, account, params: { id }, ifMatch }) =>
      changeMemories(service, account.id, () => acceptProposal(service, account.id, id, ifMatch)) ??
      reply({}),
  }),
  'memory:reject': endpoint({
    handle: ({ service, account, params: { id } }) =>
      changeMemories(service, account.id, () => rejectProposal(service, account.id, id)) ??
      reply({}),
  }),
  'memory:review': endpoint({
    query: v.object({ ...stretch, review: v.picklist(MEMORY_REVIEW_REASONS) }),
    handle({ service, account, query }) {
      const { rows, total } = listReview(service, account.id, query.review, query);
      return reply({ rows: rows.map(wireMemory), total });
    },
  }),
  'memory:reviewCounts': endpoint({
    handle: ({ service, account }) => reply(countReview(service, account.id)),
  }),
  'memory:stats': endpoint({
    handle: ({ service, account }) => reply(memoryStats(service, account.id)),
  }),
  'memory:eraseScope': endpoint({
    body: v.object({ scope: v.picklist(MEMORY_SCOPES), confirm: v.optional(v.string()) }),
    handle({ service, account, body: { scope, confirm } }) {
      const erased = eraseScope(service, account.id, scope, confirm);
      return erased.ok ? reply({ erased: erased.erased }) : erased;
    },
  }),
  'identity:get': endpoint({
    handle: ({ account }) => reply({ userId: account.id, agentId: AGENT_ID }),
  }),
});

const isPlace = (service: Service, accountId: string, projectId: string | null): boolean =>
  projectId === null || projects.find(service, accountId, projectId) !== undefined;

/** Changes a memory that the person has in front of them, unless it has changed meanwhile. */
function change(
  service: Service,
  accountId: string,
  id: string,
  ifMatch: string | undefined,
  act: (memory: Memory) => Memory | Refusal,
) {
  const changed = changeMemories(service, accountId, () => {
    const memory = findMemory(service, accountId, id);
    if (!memory) return notFound('memory');
    return refuseOld(memory, ifMatch) ?? act(memory);
  });
  return 'ok' in changed ? changed : reply({ ok: true });
}
