import { threadRows } from './projectsAndThreads.svelte.ts';

/**
 * What a conversation is called: null while it has no title, undefined when nobody here knows it. Its
 * own page may know it before the lists do.
 */
export function threadTitleOf(
  threadId: string,
  page: { threadId?: string | null; threadTitle?: string | null },
): string | null | undefined {
  const row = threadRows().find(({ id }) => id === threadId);
  if (row) return row.title;
  return page.threadId === threadId ? page.threadTitle : undefined;
}
