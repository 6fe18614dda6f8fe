import { SvelteMap } from 'svelte/reactivity';

const notices = new SvelteMap<string, string>();

/** What a person has to know about what they did last in a thread. */
export function noticeOfThread(threadId: string): string | undefined {
  return notices.get(threadId);
}

/** Null takes the notice away. */
export function noteInThread(threadId: string, text: string | null): void {
  if (text === null) notices.delete(threadId);
  else notices.set(threadId, text);
}
