import { SvelteMap } from 'svelte/reactivity';
import * as v from 'valibot';
import { failureKindOfStatus } from '#lib/bridge/api/classifyHttpFailure.ts';
import { fetchJson } from '#lib/bridge/loads/fetchText.ts';
import { threadPath } from './history/threadPaths.ts';
import { hasMoreThreads, threadRows } from './projectsAndThreads.svelte.ts';
import { threadTitleOf } from './threadTitle.ts';

/**
 * The lists hold the latest threads only; what is known of others that are open stands here: null for
 * one that is not there.
 */
const records = new SvelteMap<string, ThreadRecord | null>();

type ThreadRecord = v.InferOutput<typeof recordSchema>;
const recordSchema = v.object({
  title: v.fallback(v.nullable(v.string()), null),
  archivedAt: v.fallback(v.nullish(v.string(), null), null),
});

const GONE = new Set(['not_found', 'forbidden', 'gone']);

/** Null while the thread has no title, undefined while nobody here knows it. */
export function titleOfThread(threadId: string): string | null | undefined {
  const record = records.get(threadId);
  return threadTitleOf(threadId, record ? { threadId, threadTitle: record.title } : {});
}

/** Somebody came to an address at which there is no thread, or none of theirs. */
export function isMissing(threadId: string): boolean {
  return records.get(threadId) === null;
}

export function isArchived(threadId: string): boolean {
  if (threadRows().some(({ id }) => id === threadId)) return false;
  return (records.get(threadId)?.archivedAt ?? null) !== null;
}

/** The thread that the person looks at, and whether it was listed since they opened it. */
let shown = { id: '', listed: false };

/**
 * Whether the thread that is shown has disappeared, to be asked after every change of the list. One
 * that was not listed since may be too new, or archived already when it was opened; one that is
 * missing may only have made room for newer ones.
 */
export async function isThreadGone(threadId: string): Promise<boolean> {
  const rows = threadRows();
  const isListed = rows.some(({ id }) => id === threadId);
  const wasListed = shown.id === threadId && shown.listed;
  shown = { id: threadId, listed: isListed || wasListed };
  if (isListed) return false;
  const record = await readRecord(threadId);
  const isComplete = rows.length > 0 && !hasMoreThreads();
  return wasListed && (record === 'gone' || (record === 'unknown' && isComplete));
}

async function readRecord(threadId: string): Promise<'there' | 'gone' | 'unknown'> {
  const answer = await fetchJson(fetch, threadPath(threadId).path);
  if (!answer) return 'unknown';
  if (GONE.has(failureKindOfStatus(answer.status) ?? '')) {
    records.set(threadId, null);
    return 'gone';
  }
  const { success, output } = v.safeParse(recordSchema, answer.ok ? answer.body : undefined);
  if (!success) return 'unknown';
  records.set(threadId, output);
  return output.archivedAt === null ? 'there' : 'gone';
}
