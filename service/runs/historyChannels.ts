import * as v from 'valibot';
import { runHistoryRoutes } from '#lib/bridge/channels/runs.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { listPosition, pageQuery } from '../common/paging.ts';
import { notFound } from '../common/refusal.ts';
import { threads } from '../threads/threads.ts';
import { eventsOfRun, eventsOfThread } from './runLog.ts';
import { findRun, runsOfThread, wireRun } from './runs.ts';

const eventPage = v.object({
  ...pageQuery(200, 500),
  after: v.optional(listPosition),
});

/** What runs were and told. */
export const historyChannels = answerChannels(runHistoryRoutes, {
  'thread:runs': endpoint({
    query: v.object({
      start: v.optional(listPosition, '0'),
      limit: pageQuery(20, 100).limit,
    }),
    handle({ service, account, params: { threadId }, query }) {
      if (!threads.find(service, account.id, threadId)) return notFound('thread');
      return reply(runsOfThread(service, account.id, threadId, query).map(wireRun));
    },
  }),
  'thread:events': endpoint({
    query: eventPage,
    handle({ service, account, params: { threadId }, query: { limit, after } }) {
      if (!threads.find(service, account.id, threadId)) return notFound('thread');
      const { events, next } = eventsOfThread(service, account.id, threadId, limit, after);
      return reply(events, { next });
    },
  }),
  'thread:run-events': endpoint({
    query: eventPage,
    handle({ service, account, params: { runId }, query: { limit, after } }) {
      if (!findRun(service, account.id, runId)) return notFound('run');
      const { events, total, next } = eventsOfRun(service, runId, limit, after);
      return reply({ events, total }, { next });
    },
  }),
});
