import type { Hono } from 'hono';
import * as v from 'valibot';
import { threadMemoryRoutes } from '#lib/bridge/channels/threadMemory.ts';
import { threadRoutes } from '#lib/bridge/channels/threads.ts';
import { iso } from '../../common/clock.ts';
import { answerChannels, endpoint, reply } from '../../common/endpoints.ts';
import { listPosition, pageQuery } from '../../common/paging.ts';
import { notFound, problem } from '../../common/refusal.ts';
import type { Env, Service } from '../../common/service.ts';
import { projects } from '../../projects/projects.ts';
import { latestIds } from '../lists/listedThreads.ts';
import { readMessages } from '../messages.ts';
import { newThread, threadMemory, threads, wireThread } from '../threads.ts';

const title = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(300));

/** The last thread of the page before: the latest activity comes first. */
const listCursor = v.pipe(
  v.string(),
  v.regex(/^$|^\d+\..+$/, 'The cursor cannot be read.'),
  v.transform((cursor) => {
    const [at, ...id] = cursor.split('.');
    return { at: Number(at || Number.MAX_SAFE_INTEGER), id: id.join('.') };
  }),
);

const channels = answerChannels(threadRoutes, {
  'thread:list': endpoint({
    query: v.object({ ...pageQuery(100, 200), after: v.optional(listCursor, '') }),
    handle({ service, account, query: { limit, after } }) {
      // One more than the page holds says that there is another page.
      const ids = latestIds(service, account.id, limit + 1, after);
      const rows = ids.slice(0, limit).flatMap((id) => threads.find(service, account.id, id) ?? []);
      const last = rows.at(-1);
      const next = ids.length > limit && last && `${last.data.lastActivityAt}.${last.id}`;
      return reply(rows.map(wireThread), { next: next || undefined });
    },
  }),
  'thread:create': endpoint({
    body: v.object({ projectId: v.optional(v.nullable(v.string()), null) }),
    handle({ service, account, body: { projectId } }) {
      if (projectId !== null && !projects.find(service, account.id, projectId)) {
        return notFound('project');
      }
      const thread = threads.create(service, account.id, newThread(service.clock.now(), projectId));
      return reply(wireThread(thread), { status: 201 });
    },
  }),
  'thread:update-title': endpoint({
    body: v.object({ title }),
    handle({ service, account, params, body, ...conditions }) {
      const changed = threads.change(
        service,
        account.id,
        params.threadId,
        (thread) => ({ ...thread, title: body.title }),
        conditions,
      );
      return changed.ok ? reply(wireThread(changed)) : changed;
    },
  }),
  'thread:messages': endpoint({
    query: v.object({
      ...pageQuery(30, 200),
      after: v.optional(listPosition),
    }),
    handle({ service, account, params: { threadId }, query: { limit, after } }) {
      const thread = threads.find(service, account.id, threadId);
      if (!thread) return notFound('thread');
      // Pages read the latest messages to show them.
      if (thread.data.unread && after === undefined) {
        threads.change(service, account.id, threadId, (data) => ({ ...data, unread: false }));
      }
      const { messages, next } = readMessages(service, account.id, threadId, limit, after);
      return reply(messages, { next });
    },
  }),
});

const memoryChannels = answerChannels(threadMemoryRoutes, {
  'thread:memory': endpoint({
    handle({ service, account, params: { threadId } }) {
      const thread = threads.find(service, account.id, threadId);
      return thread ? reply(threadMemory(thread.data)) : notFound('thread');
    },
  }),
  'thread:setMemory': endpoint({
    body: v.object({ enabled: v.boolean() }),
    handle({ service, account, params: { threadId }, body: { enabled } }) {
      const changed = threads.change(service, account.id, threadId, (thread) => ({
        ...thread,
        memoryEnabled: enabled,
      }));
      return changed.ok ? reply(threadMemory(changed.data)) : changed;
    },
  }),
});

/** A conversation, its words, and whether agents remember in it. */
export const threadChannels = [...channels, ...memoryChannels];

export function serveThread(app: Hono<Env>, service: Service): void {
  app.get('/v1/thread/:threadId', (c) => {
    const thread = threads.find(service, c.get('account').id, c.req.param('threadId'));
    if (!thread) return problem(c, notFound('thread'));
    return c.json({ ...wireThread(thread), archivedAt: iso(thread.data.archivedAt) });
  });
}
