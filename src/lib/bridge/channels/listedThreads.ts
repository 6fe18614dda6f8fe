import * as v from 'valibot';
import { uuidSchema } from '../wire/identifiers.ts';
import { filledTextOrNull, textOrNull, trueOnly } from './members.ts';
import { route } from './route.ts';
import { threadPlaceSchema } from './threads.ts';

const dateText = v.pipe(
  v.string(),
  v.check((text) => !Number.isNaN(Date.parse(text)), 'a date-time is expected'),
);

/** A conversation as lists show it. Its dates stay the texts that the service sent. */
const listedThreadSchema = v.object({
  id: v.string(),
  title: filledTextOrNull,
  kind: v.fallback(v.picklist(['main', 'scheduled', 'artifact_workshop']), 'main'),
  nature: v.picklist(['discussion', 'tache', 'atelier']),
  state: v.picklist(['resting', 'running', 'waiting']),
  place: threadPlaceSchema,
  /** What it belongs to, by name. */
  attachment: v.fallback(
    v.nullable(v.object({ kind: v.picklist(['project', 'patient']), label: v.string() })),
    null,
  ),
  lastActivityAt: dateText,
  /** Of the last message; in a search, of the last one that says what was searched. */
  lastMessageExcerpt: textOrNull,
  /** Since when it waits for the person's answer. */
  awaitingSince: v.fallback(v.nullable(dateText), null),
  unread: trueOnly,
  archivedAt: v.fallback(v.nullable(dateText), null),
  pinned: trueOnly,
  lastWriter: v.fallback(v.nullable(v.object({ kind: v.picklist(['person', 'agent']) })), null),
});

const threadSchema = v.pipe(
  listedThreadSchema,
  v.transform(({ archivedAt, ...thread }) => ({ ...thread, archived: archivedAt !== null })),
);

export type WireListedThread = v.InferInput<typeof listedThreadSchema>;
export type Thread = v.InferOutput<typeof threadSchema>;

/** Null for a record that is no thread. */
export function parseThread(record: unknown): Thread | null {
  const thread = v.safeParse(threadSchema, record);
  return thread.success ? thread.output : null;
}

const tally = v.pipe(v.number(), v.integer());

/** How many threads each filter of the lists leads to. */
export const threadCountsSchema = v.object({
  all: tally,
  unread: tally,
  waiting: tally,
  running: tally,
  scheduled: tally,
  archived: tally,
});
export type ThreadCounts = v.InferOutput<typeof threadCountsSchema>;

/** A part of the list of threads; `total` says how many the filters leave. */
export interface WireThreadListPage {
  threads: WireListedThread[];
  total: number;
  counts: ThreadCounts;
}

export const THREAD_BATCH_MAX = 100;

const batchIds = v.pipe(
  v.array(uuidSchema),
  v.minLength(1),
  v.maxLength(THREAD_BATCH_MAX),
  v.check((ids) => new Set(ids).size === ids.length, 'a discussion is named once'),
);

export const threadBatchRequestSchema = v.variant('action', [
  /** Into a project, or out of theirs with null. */
  v.object({ action: v.literal('move'), ids: batchIds, projectId: v.nullable(uuidSchema) }),
  v.object({ action: v.literal('archive'), ids: batchIds }),
  v.object({ action: v.literal('unarchive'), ids: batchIds }),
]);
export type ThreadBatchRequest = v.InferOutput<typeof threadBatchRequestSchema>;

const threadBatchResultSchema = v.object({
  /** One for each thread, in the order sent. */
  results: v.array(
    v.object({
      id: uuidSchema,
      /** Why it was left as it was. */
      refusal: v.nullable(v.picklist(['not_found', 'read_only', 'failed'])),
    }),
  ),
});
export type ThreadBatchResult = v.InferOutput<typeof threadBatchResultSchema>;

export const LIST_PAGE_PATH = '/v1/threads/page';

/** The most letters that the list is searched for. */
export const LONGEST_SEARCH = 200;

export const listedThreadRoutes = {
  /** `search` is the query of the list's address, as text. */
  'threads:page': route<{ search: string }, WireThreadListPage>()({
    method: 'GET',
    address: LIST_PAGE_PATH,
    path: ({ search }) => `${LIST_PAGE_PATH}?${search}`,
    enveloped: true,
  }),
  'thread:batch': route<ThreadBatchRequest, ThreadBatchResult>()({
    method: 'POST',
    address: '/v1/threads/batch',
    body: (request) => request,
    transform: (result) => v.parse(threadBatchResultSchema, result),
  }),
  'thread:delete': route<{ threadId: string }, object>()({
    method: 'DELETE',
    address: '/v1/thread/:threadId',
  }),
};
