import * as v from 'valibot';
import { route } from '#lib/bridge/channels/route.ts';
import {
  KNOWLEDGE_STATES,
  knowledgeRoutes,
  type KnowledgeBase,
  type KnowledgeBasesPage,
  type KnowledgeSourcesPage,
} from '#lib/knowledge/channels.ts';
import type { Account } from '../common/accounts.ts';
import { answerChannels, endpoint, reply } from '../common/endpoints.ts';
import { listPosition, pageOf } from '../common/paging.ts';
import { notFound, refuse } from '../common/refusal.ts';
import { searchText } from '../common/searchText.ts';
import type { Service } from '../common/service.ts';
import { LARGEST_READ } from '../reading/fileReader.ts';
import { projects } from '../projects/projects.ts';
import { ensureBase, findBase, knowledgeBasesOf } from './bases.ts';
import { citedPassage } from './citedPassage.ts';
import { removeSource, sourcesOf, wireSource, type Source } from './sources.ts';
import { announce, complete } from './uploads.ts';

const MOST_AT_ONCE = 100;

/** A part of a list, by places: `start` and `limit`. */
const part = {
  start: v.optional(listPosition, '0'),
  limit: v.optional(
    v.pipe(
      listPosition,
      v.minValue(1),
      v.transform((limit) => Math.min(limit, MOST_AT_ONCE)),
    ),
    '25',
  ),
};

const newFile = v.object({
  name: v.pipe(v.string(), v.trim(), v.minLength(1), v.maxLength(1024)),
  mimeType: v.pipe(v.string(), v.maxLength(255)),
  sizeBytes: v.pipe(v.number(), v.integer(), v.minValue(0)),
});

const tooLarge = () => refuse(413, 'The file is too large.', { reason: 'file_too_large' });

const channels = answerChannels(knowledgeRoutes, {
  'knowledge:get': endpoint({
    query: v.object({
      ...part,
      q: v.optional(v.pipe(v.string(), v.transform(searchText)), ''),
      state: v.optional(v.picklist(KNOWLEDGE_STATES)),
      sort: v.optional(v.picklist(['name', '-name', 'updatedAt', '-updatedAt']), '-updatedAt'),
    }),
    handle({ service, account, query: { start, limit, q, state, sort } }) {
      const named = knowledgeBasesOf(service, account.id).filter((base) => isAbout(base, q));
      const wanted = named.filter((base) => state === undefined || base.state === state);
      const order = { limit: Infinity, descending: sort.startsWith('-') };
      const page = pageOf(wanted, order, ({ id, name, updatedAt }) =>
        sort.endsWith('name') ? [name, id] : [Date.parse(updatedAt), id],
      );
      if (!page.ok) return page;
      const having = (state: KnowledgeBase['state']) =>
        named.filter((base) => base.state === state).length;
      return reply<KnowledgeBasesPage>({
        items: page.rows.slice(start, start + limit),
        total: wanted.length,
        states: {
          ready: having('ready'),
          indexing: having('indexing'),
          failed: having('failed'),
        },
      });
    },
  }),
  'projectKnowledge:ensure': endpoint({
    handle({ service, account, params: { projectId } }) {
      if (!projects.find(service, account.id, projectId)) return notFound('project');
      return reply({ id: ensureBase(service, account.id, projectId) });
    },
  }),
  'knowledgeSource:upload': endpoint({
    body: newFile,
    handle({ service, account, params: { baseId }, body, origin }) {
      if (!hasBase(service, account, baseId)) return notFound('knowledge base');
      if (body.sizeBytes > LARGEST_READ) return tooLarge();
      return reply(announce(service, origin, baseId, body), { status: 201 });
    },
  }),
  'knowledgeSource:replace': endpoint({
    body: newFile,
    handle({ service, account, params: { baseId, sourceId }, body, origin }) {
      const isThere =
        hasBase(service, account, baseId) &&
        sourcesOf(service, baseId).some(({ id }) => id === sourceId);
      if (!isThere) return notFound('file');
      if (body.sizeBytes > LARGEST_READ) return tooLarge();
      return reply(announce(service, origin, baseId, body, sourceId));
    },
  }),
  'knowledgeSource:complete': endpoint({
    handle({ service, account, params: { baseId, sourceId } }) {
      if (!hasBase(service, account, baseId)) return notFound('knowledge base');
      const completed = complete(service, baseId, sourceId);
      return completed.ok ? reply({}) : completed;
    },
  }),
  'knowledgeSource:remove': endpoint({
    handle({ service, account, params: { baseId, sourceId } }) {
      const isRemoved =
        hasBase(service, account, baseId) && removeSource(service, baseId, sourceId);
      return isRemoved ? reply({}) : notFound('file');
    },
  }),
});

/** The further addresses that `knowledge:get` reads. */
const reads = answerChannels(
  {
    base: route<{ baseId: string }, KnowledgeBase>()({
      method: 'GET',
      address: '/v1/knowledge-bases/:baseId',
    }),
    /** Null before the first file. */
    ofProject: route<{ projectId: string }, KnowledgeBase | null>()({
      method: 'GET',
      address: '/v1/projects/:projectId/knowledge-base',
    }),
    sources: route<{ baseId: string }, KnowledgeSourcesPage>()({
      method: 'GET',
      address: '/v1/knowledge-bases/:baseId/sources',
    }),
  },
  {
    base: endpoint({
      handle({ service, account, params: { baseId: id } }) {
        const base = findBase(service, account.id, { id });
        return base ? reply(base) : notFound('knowledge base');
      },
    }),
    ofProject: endpoint({
      handle({ service, account, params: { projectId } }) {
        if (!projects.find(service, account.id, projectId)) return notFound('project');
        return reply(findBase(service, account.id, { projectId }) ?? null);
      },
    }),
    sources: endpoint({
      query: v.object({
        ...part,
        sort: v.optional(v.picklist(['name', '-name', 'createdAt', '-createdAt']), '-createdAt'),
        /** That file alone. */
        source: v.optional(v.string()),
        /** What is cited of that file. */
        passage: v.optional(listPosition),
      }),
      handle({ service, account, params: { baseId }, query }) {
        const { start, limit, sort, source, passage } = query;
        if (!hasBase(service, account, baseId)) return notFound('knowledge base');
        const order = { limit: Infinity, descending: sort.startsWith('-') };
        const wanted = sourcesOf(service, baseId).filter(({ id }) => id === (source ?? id));
        const page = pageOf(wanted, order, ({ id, name, createdAt }: Source) =>
          sort.endsWith('name') ? [name, id] : [createdAt, id],
        );
        if (!page.ok) return page;
        const items = page.rows.slice(start, start + limit).map(wireSource);
        return reply({
          items,
          total: page.total,
          ...(source !== undefined &&
            passage !== undefined && { passage: citedPassage(service, baseId, source, passage) }),
        });
      },
    }),
  },
);

export const knowledgeChannels = [...channels, ...reads];

function hasBase(service: Service, account: Account, id: string): boolean {
  return findBase(service, account.id, { id }) !== undefined;
}

/** All words stand in its name or description. */
function isAbout({ name, description }: KnowledgeBase, q: string): boolean {
  const said = searchText(`${name} ${description}`);
  return q.split(' ').every((word) => said.includes(word));
}
