/** The draft of the composer that starts a conversation; that of a thread has the thread's id. */
export function startDraftKey(projectId: string | null): string {
  return projectId === null ? 'start' : `${IN_PROJECT}${projectId}`;
}

/** The project whose start composer a key names; undefined for the key of another composer. */
export function projectOfDraftKey(key: string): string | undefined {
  return key.startsWith(IN_PROJECT) ? key.slice(IN_PROJECT.length) : undefined;
}

const IN_PROJECT = 'start:';
