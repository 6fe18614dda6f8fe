import { PRODUCT_NAME } from '#lib/core/title.ts';
import { threadRows } from './projectsAndThreads.svelte.ts';

export const DEFAULT_ASSISTANT_NAME = PRODUCT_NAME;

/** What the assistant of a thread is called. */
export function assistantNameOfThread(threadId: string): string {
  return threadRows().find(({ id }) => id === threadId)?.assistantName || DEFAULT_ASSISTANT_NAME;
}
