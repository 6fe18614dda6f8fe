import { getContext, setContext } from 'svelte';

/** What can be done with a thread from wherever it is listed. */
export interface ThreadActions {
  /** Archives it, or brings it back. */
  archive: (thread: { id: string; archived: boolean }) => void;
  rename: (thread: { id: string; title: string | null }) => void;
  remove: (thread: { id: string; title: string | null }) => void;
  /** Starts a new conversation. */
  create: () => void;
}

const KEY = 'thread-actions';

export function provideThreadActions(actions: ThreadActions): void {
  setContext(KEY, actions);
}

/** Null where nobody provides them. */
export function useThreadActions(): ThreadActions | null {
  return getContext<ThreadActions | undefined>(KEY) ?? null;
}
