import { threadRows } from '../projectsAndThreads.svelte.ts';
import { threadOfPage } from './threadsOfPage.ts';

/** Lays out what a scheduled task needs, which then goes on in the conversation. */
export function scheduleIn(threadId: string): void {
  const place = threadRows().find(({ id }) => id === threadId)?.place;
  threadOfPage(threadId).showScheduleCard(place?.kind === 'device' ? 'here' : 'cloud');
}
