import type { Hono } from 'hono';
import * as v from 'valibot';
import {
  listedThreadRoutes,
  LONGEST_SEARCH,
  threadBatchRequestSchema,
  type ThreadBatchRequest,
  type ThreadBatchResult,
} from '#lib/bridge/channels/listedThreads.ts';
import { LONGEST_SECTION_NAME, threadMenuRoutes } from '#lib/bridge/channels/threadMenu.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { notFound } from '../../common/refusal.ts';
import type { Env, Service } from '../../common/service.ts';
import { projects } from '../../projects/projects.ts';
import { removeThread } from '../removal.ts';
import { threads, type ThreadData } from '../threads.ts';
import {
  changeSection,
  createSection,
  deleteSection,
  findPlacement,
  foldPinned,
  placeThread,
} from './arrangement.ts';
import { readListPage, readThreadMenu } from './threadLists.ts';

const count = (most: number) =>
  v.pipe(
    v.string(),
    v.toNumber(),
    v.integer(),
    v.minValue(0),
    v.transform((wanted) => Math.min(wanted, most)),
  );

const listQuery = v.object({
  q: v.optional(v.pipe(v.string(), v.maxLength(LONGEST_SEARCH))),
  state: v.optional(v.picklist(['waiting', 'running', 'scheduled', 'archived'])),
  place: v.optional(v.picklist(['cloud', 'device'])),
  attachedTo: v.optional(v.picklist(['project', 'patient'])),
  projectId: v.optional(v.string()),
  pinned: v.optional(
    v.pipe(
      v.picklist(['true', 'false']),
      v.transform((pinned) => pinned === 'true'),
    ),
  ),
  sort: v.optional(v.picklist(['activity', 'name', 'state', 'place'])),
  order: v.optional(v.picklist(['asc', 'desc'])),
  start: v.optional(count(Number.MAX_SAFE_INTEGER), '0'),
  limit: v.optional(count(2000), '50'),
});

const lists = answerChannels(listedThreadRoutes, {
  'threads:page': endpoint({
    query: listQuery,
    handle: ({ service, account, query: { q, ...query } }) =>
      reply(readListPage(service, account.id, { words: q, ...query })),
  }),
  'thread:batch': endpoint({
    body: threadBatchRequestSchema,
    handle({ service, account, body }) {
      const projectId = body.action === 'move' ? body.projectId : null;
      if (projectId !== null && !projects.find(service, account.id, projectId)) {
        return notFound('project');
      }
      return reply(changeTogether(service, account.id, body));
    },
  }),
  'thread:delete': endpoint({
    handle({ service, account, params: { threadId } }) {
      const removed = removeThread(service, account.id, threadId);
      return removed.ok ? reply({}) : removed;
    },
  }),
});

/** Changes what can be changed, and says of the others why not. */
function changeTogether(
  service: Service,
  accountId: string,
  request: ThreadBatchRequest,
): ThreadBatchResult {
  const change = changeOf(request, service.clock.now());
  return service.database.transaction(() => ({
    results: request.ids.map((id) => {
      const changed = threads.change(service, accountId, id, change);
      return { id, refusal: changed.ok ? null : 'not_found' };
    }),
  }));
}

function changeOf(request: ThreadBatchRequest, now: number): (thread: ThreadData) => ThreadData {
  switch (request.action) {
    case 'move':
      return (thread) => ({ ...thread, projectId: request.projectId });
    case 'archive':
      return (thread) => ({ ...thread, archivedAt: thread.archivedAt ?? now });
    case 'unarchive':
      return (thread) => ({ ...thread, archivedAt: null });
  }
}

const sectionName = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(LONGEST_SECTION_NAME));

const menu = answerChannels(threadMenuRoutes, {
  'thread:menuPlace': endpoint({
    handle({ service, account, params: { threadId } }) {
      const placement = findPlacement(service, account.id, threadId);
      return placement ? reply(placement) : notFound('thread');
    },
  }),
  'threadMenu:place': endpoint({
    body: v.object({ sectionId: v.nullable(v.string()), pinned: v.boolean() }),
    handle: ({ service, account, params: { threadId }, body }) =>
      placeThread(service, account.id, threadId, body) ?? reply({}),
  }),
  'threadMenu:patch': endpoint({
    body: v.object({ pinnedFolded: v.boolean() }),
    handle({ service, account, body: { pinnedFolded } }) {
      foldPinned(service, account.id, pinnedFolded);
      return reply({});
    },
  }),
  'threadMenu:createSection': endpoint({
    body: v.object({ name: sectionName }),
    handle: ({ service, account, body: { name } }) =>
      reply(createSection(service, account.id, name), { status: 201 }),
  }),
  'threadMenu:patchSection': endpoint({
    body: v.object({ name: v.optional(sectionName), folded: v.optional(v.boolean()) }),
    handle: ({ service, account, params: { sectionId }, body }) =>
      changeSection(service, account.id, sectionId, body) ?? reply({}),
  }),
  'threadMenu:deleteSection': endpoint({
    handle: ({ service, account, params: { sectionId } }) =>
      deleteSection(service, account.id, sectionId) ?? reply({}),
  }),
});

/** How people find their conversations: the menu, its order, and the searched list. */
export const listChannels = [...lists, ...menu];

export function serveMenu(app: Hono<Env>, service: Service): void {
  app.get('/v1/thread-menu', (c) => c.json(readThreadMenu(service, c.get('account').id)));
}
