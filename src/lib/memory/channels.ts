import { route } from '#lib/bridge/channels/route.ts';
import type {
  MemoryAge,
  MemoryFreshness,
  MemoryKind,
  MemoryReviewReason,
  MemoryScope,
} from './model.ts';
import {
  readCounted,
  readMemory,
  readRevision,
  type WireMemory,
  type WireRevision,
} from './records.ts';

export * from './model.ts';
export type { MemoryItem, WireMemory, WireRevision } from './records.ts';

interface MemoryQuery {
  userId?: string;
  agentId?: string;
  type?: MemoryKind;
  q?: string;
  /** The beginning of a name, for completion. */
  name?: string;
  /** Null asks for those outside of projects; without it all come. */
  projectId?: string | null;
  limit?: number;
  start?: number;
  total?: boolean;
}

/** What a person writes of a memory. */
export interface MemoryFields {
  type: MemoryKind;
  name: string;
  description: string;
  body: string;
  decayPolicy: MemoryFreshness;
  projectId?: string | null;
  pinned?: boolean;
}

/** Without what only addresses and headers name. */
function fieldsOf(memory: Partial<MemoryFields>): Partial<MemoryFields> {
  const { type, name, description, body, decayPolicy, projectId, pinned } = memory;
  return { type, name, description, body, decayPolicy, projectId, pinned };
}

export interface MemoryStats {
  total: number;
  byAge: Record<MemoryAge['ageWarning'], number>;
  /** An ISO date-time; null while there are none. */
  latestUpdate: string | null;
}

type Listed<Row> = Row[] | { rows: Row[]; total: number };
const ifMatch = ({ ifMatch: etag }: { ifMatch?: string | undefined }) =>
  etag === undefined ? undefined : { 'If-Match': etag };

export const memoryRoutes = {
  'memory:list': route<MemoryQuery, Listed<WireMemory>>()({
    method: 'GET',
    address: '/v1/memories',
    query: ({ type, q, name, projectId, limit, start, total }) => ({
      type,
      q: q || undefined,
      name: name || undefined,
      projectId: projectId === null ? '' : projectId,
      limit,
      start,
      total: total ? 1 : undefined,
    }),
    transform: (answer, query) =>
      readCounted('memory:list', answer, query.total === true, (row) => readMemory(row, query)),
  }),
  'memory:get': route<{ id: string }, WireMemory>()({
    method: 'GET',
    address: '/v1/memories/:id',
    notFoundAsNull: true,
    transform: (memory) => readMemory(memory),
  }),
  'memory:findByName': route<
    { userId: string; agentId: string; name: string; projectId: string | null },
    WireMemory
  >()({
    method: 'GET',
    address: '/v1/memories/by-name',
    query: ({ name, projectId }) => ({ name, projectId: projectId ?? '' }),
    notFoundAsNull: true,
    transform: (memory, { userId, agentId }) => readMemory(memory, { userId, agentId }),
  }),
  'memory:create': route<MemoryFields & { userId: string; agentId: string }, { id: string }>()({
    method: 'POST',
    address: '/v1/memories',
    body: fieldsOf,
  }),
  'memory:update': route<
    { id: string; ifMatch?: string } & Partial<MemoryFields>,
    { ok: boolean }
  >()({
    method: 'PATCH',
    address: '/v1/memories/:id',
    headers: ifMatch,
    body: fieldsOf,
  }),
  'memory:remove': route<{ id: string }, { ok: boolean }>()({
    method: 'DELETE',
    address: '/v1/memories/:id',
  }),
  'memory:revisions': route<
    { id: string; limit?: number; start?: number; total?: boolean },
    Listed<WireRevision>
  >()({
    method: 'GET',
    address: '/v1/memories/:id/revisions',
    query: ({ limit, start, total }) => ({ limit, start, total: total ? 1 : undefined }),
    transform: (answer, { total }) =>
      readCounted('memory:revisions', answer, total === true, readRevision),
  }),
  'memory:restoreRevision': route<{ id: string; version: number; ifMatch?: string }, object>()({
    method: 'POST',
    address: '/v1/memories/:id/revisions/:version/restore',
    headers: ifMatch,
  }),
  'memory:rePin': route<{ id: string; ifMatch: string }, object>()({
    method: 'POST',
    address: '/v1/memories/:id/re-pin',
    headers: ifMatch,
  }),
  'memory:proposals': route<
    { limit: number; start?: number },
    { rows: WireMemory[]; total: number }
  >()({
    method: 'GET',
    address: '/v1/memories/proposals',
    query: ({ limit, start }) => ({ limit, start }),
    transform: (answer) => readCounted('memory:proposals', answer, true, (row) => readMemory(row)),
  }),
  'memory:accept': route<{ id: string; ifMatch?: string }, object>()({
    method: 'POST',
    address: '/v1/memories/:id/accept',
    headers: ifMatch,
  }),
  'memory:reject': route<{ id: string }, object>()({
    method: 'POST',
    address: '/v1/memories/:id/reject',
  }),
  'memory:review': route<
    { review: MemoryReviewReason; limit: number; start?: number },
    { rows: WireMemory[]; total: number }
  >()({
    method: 'GET',
    address: '/v1/memories/review',
    query: ({ review, limit, start }) => ({ review, limit, start }),
    transform: (answer) => readCounted('memory:review', answer, true, (row) => readMemory(row)),
  }),
  'memory:reviewCounts': route<object, Record<MemoryReviewReason, number>>()({
    method: 'GET',
    address: '/v1/memories/review/counts',
  }),
  'memory:stats': route<object, MemoryStats>()({
    method: 'GET',
    address: '/v1/memories/stats',
  }),
  /** The first call only counts; the second one confirms exactly what was counted. */
  'memory:eraseScope': route<{ scope: MemoryScope; confirm?: string }, { erased: number }>()({
    method: 'POST',
    address: '/v1/memories/erase',
    body: ({ scope, confirm }) => ({ scope, confirm }),
  }),
  /** Who writes memories here: the person and their agent. */
  'identity:get': route<object, { userId: string; agentId: string }>()({
    method: 'GET',
    address: '/v1/identity',
  }),
};

export type PlanKind = 'create' | 'update' | 'unchanged' | 'conflict' | 'refused';

export interface ImportPlan {
  /** Covers the file and all memories that it touches. */
  etag: string;
  entries: readonly {
    key: string;
    kind: PlanKind;
    name: string;
    projectName: string | null;
    /** Why it is refused. */
    reason?: string;
    now?: string;
    /** What the file says. */
    filed: string;
  }[];
}

export const transferRoutes = {
  'memory:planImport': route<{ bytes: Uint8Array<ArrayBuffer> }, ImportPlan>()({
    method: 'POST',
    address: '/v1/memory/import/plan',
    bytes: ({ bytes }) => bytes,
  }),
  'memory:applyImport': route<
    { etag: string; keys: readonly string[] },
    { created: number; updated: number }
  >()({
    method: 'POST',
    address: '/v1/memory/import/apply',
    body: ({ etag, keys }) => ({ etag, keys }),
  }),
};
