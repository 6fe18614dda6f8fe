import type { ProjectPageData } from '../loadProjectPage.ts';

/** The page after it was read again: what could not be read stays as it was, and with it what somebody writes there. */
export function keepRead(before: ProjectPageData | null, now: ProjectPageData): ProjectPageData {
  if (before?.projectId !== now.projectId) return now;
  const sameList = before.view.q === now.view.q && before.view.state === now.view.state;
  return {
    ...now,
    head: now.head ?? before.head,
    events: now.events ?? before.events,
    files: now.files ?? before.files,
    threads: now.threads ?? (sameList ? before.threads : null),
  };
}
