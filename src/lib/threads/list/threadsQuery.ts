import { startOf } from '#lib/loading/paging.ts';
import {
  LARGEST_LIST_PAGE,
  LIST_PAGE,
  type ThreadListQuery,
  type ThreadListView,
} from '../menu/threadListPage.ts';

/** What the list page reads from its address. */
export type ThreadsQuery = ThreadListView & Omit<ThreadListQuery, 'projectId' | 'pinned'>;

export const SORTS = ['activity', 'name', 'state', 'place'] as const;
export type Sort = (typeof SORTS)[number];

/** The direction that each sort has unless the address names another. */
export const SORT_ORDER: Record<Sort, 'asc' | 'desc'> = {
  activity: 'desc',
  name: 'asc',
  state: 'asc',
  place: 'asc',
};

const STATES = ['waiting', 'running', 'scheduled', 'archived'];
const PLACES = ['cloud', 'device'];
const ATTACHMENTS = ['project', 'patient'];

/** Stands in the address while the sheet with the filters is open. */
export const FILTERS_SHEET_KEY = 'filters';

/** A value that the list does not know counts as none. */
export function readThreadsQuery({ searchParams }: URL): ThreadsQuery {
  const oneOf = (key: string, values: readonly string[]) =>
    values.find((value) => value === searchParams.get(key)) ?? '';
  const sort = SORTS.find((one) => one === searchParams.get('sort')) ?? 'activity';
  const place = oneOf('place', PLACES);
  return {
    q: searchParams.get('q')?.trim() ?? '',
    state: oneOf('state', STATES),
    place,
    device: place === 'device' ? (searchParams.get('device') ?? '') : '',
    attachedTo: oneOf('attachedTo', ATTACHMENTS),
    sort,
    order: oneOf('order', ['asc', 'desc']) || SORT_ORDER[sort],
    start: startOf(searchParams.get('start')),
  };
}

export function isNarrowed({ q, state, place, attachedTo }: ThreadsQuery): boolean {
  return [q, state, place, attachedTo].some((value) => value !== '');
}

/** How many rows the page shows. */
export function wantedRows({ start }: ThreadsQuery): number {
  return Math.min(LARGEST_LIST_PAGE, start + LIST_PAGE);
}

/** Tells lists apart; showing more of one keeps its key. */
export function listKeyOf(query: ThreadsQuery): string {
  const { start: _, ...list } = query;
  return JSON.stringify(list);
}

/** The filters that a narrow page shows in a sheet, as far as they are on. */
export function activeFilters({ place, attachedTo, sort, order }: ThreadsQuery): number {
  const isSorted = sort !== 'activity' || order !== SORT_ORDER.activity;
  return [place !== '', attachedTo !== '', isSorted].filter(Boolean).length;
}
