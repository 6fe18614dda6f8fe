import { SvelteMap } from 'svelte/reactivity';

const notices = new SvelteMap<string, string>();
/** The threads whose notice says that the service could not be reached. */
const unreached = new Set<string>();

/** What a person has to know about what they did last in a thread. */
export function noticeOfThread(threadId: string): string | undefined {
  return notices.get(threadId);
}

/** Null takes the notice away. */
export function noteInThread(threadId: string, text: string | null): void {
  unreached.delete(threadId);
  if (text === null) notices.delete(threadId);
  else notices.set(threadId, text);
}

/** The notice goes by itself once the connection is back. */
export function noteUnreached(threadId: string, text: string): void {
  noteInThread(threadId, text);
  unreached.add(threadId);
}

export function forgetUnreached(): void {
  for (const threadId of unreached) noteInThread(threadId, null);
}
