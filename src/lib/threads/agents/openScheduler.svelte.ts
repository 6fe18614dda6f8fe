/** The conversation whose agents and tasks are open over its page. */
let openIn = $state<string>();

export const isSchedulerOpen = (threadId: string) => openIn === threadId;

export function openScheduler(threadId: string): void {
  openIn = threadId;
}

export function closeScheduler(): void {
  openIn = undefined;
}
