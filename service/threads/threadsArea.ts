import * as v from 'valibot';
import { threadRoutes } from '#lib/bridge/channels/threads.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { pageOf, pageQuery } from '../common/paging.ts';
import { recordExists } from '../common/records.ts';
import { notFound } from '../common/refusal.ts';
import type { Area } from '../common/service.ts';
import { messageMigrations, readMessages } from './messages.ts';
import { newThread, threads, wireThread } from './threads.ts';

const title = v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(300));

const channels = answerChannels(threadRoutes, {
  'thread:list': endpoint({
    query: v.object(pageQuery(100, 200)),
    handle({ service, account, query }) {
      const page = pageOf(threads.all(service, account.id), query, ({ id, data }) => [
        -data.lastActivityAt,
        id,
      ]);
      return page.ok ? reply(page.rows.map(wireThread), { next: page.next }) : page;
    },
  }),
  'thread:create': endpoint({
    body: v.object({ projectId: v.optional(v.nullable(v.string()), null) }),
    handle({ service, account, body: { projectId } }) {
      if (projectId !== null && !recordExists(service, account.id, 'project', projectId)) {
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
      after: v.optional(v.pipe(v.string(), v.toNumber(), v.integer())),
    }),
    handle({ service, account, params: { threadId }, query: { limit, after } }) {
      if (!threads.find(service, account.id, threadId)) return notFound('thread');
      const { messages, next } = readMessages(service, account.id, threadId, limit, after);
      return reply(messages, { next });
    },
  }),
});

export const threadsArea: Area = {
  migrations: messageMigrations,
  open: () => ({ channels }),
};
