import { knowledgeHref } from '#lib/core/routes/knowledge.ts';
import { withQuery } from '#lib/core/routes/address.ts';
import { startOf } from '#lib/loading/paging.ts';
import { KNOWLEDGE_STATES, type KnowledgeState } from '../records.ts';

/** How many bases come with each request for more, and how many the page shows at most. */
export const KNOWLEDGE_PAGE = 25;
export const MOST_KNOWLEDGE_BASES = 100;

const LONGEST_SEARCH = 200;

export type KnowledgeSort = 'updated' | 'name';
type Order = 'asc' | 'desc';

/** The order in which each sort begins. */
export const KNOWLEDGE_DEFAULT_ORDER: Readonly<Record<KnowledgeSort, Order>> = {
  updated: 'desc',
  name: 'asc',
};

/** What the page of all bases keeps in its address. */
export interface KnowledgeQuery {
  q: string | null;
  state: KnowledgeState | null;
  sort: KnowledgeSort;
  order: Order;
  start: number;
}

/** What the page does not know counts as left out. */
export function knowledgeQueryOf(params: URLSearchParams): KnowledgeQuery {
  const sort = params.get('sort') === 'name' ? 'name' : 'updated';
  const order = params.get('order');
  return {
    q: params.get('q')?.trim().slice(0, LONGEST_SEARCH) || null,
    state: KNOWLEDGE_STATES.find((state) => state === params.get('state')) ?? null,
    sort,
    order: order === 'asc' || order === 'desc' ? order : KNOWLEDGE_DEFAULT_ORDER[sort],
    start: Math.min(startOf(params.get('start')), MOST_KNOWLEDGE_BASES),
  };
}

export const hasKnowledgeFilters = ({ q, state }: KnowledgeQuery) => q !== null || state !== null;

/** How many bases the page shows. */
export const knowledgeLimitOf = ({ start }: KnowledgeQuery) =>
  Math.min(start + KNOWLEDGE_PAGE, MOST_KNOWLEDGE_BASES);

/** Another view of the page; it begins at the first base unless `changes` say otherwise. */
export function knowledgePageHref(query: KnowledgeQuery, changes: Partial<KnowledgeQuery>): string {
  const { q, state, sort, order, start } = { ...query, start: 0, ...changes };
  return withQuery(knowledgeHref(), {
    q,
    state,
    sort: sort === 'updated' ? null : sort,
    order: order === KNOWLEDGE_DEFAULT_ORDER[sort] ? null : order,
    start: start > 0 ? start : null,
  });
}
