import type { HistoryWindow, OlderCursor } from './historyWindow.ts';

/** What a page keeps of each thread, as far as reading back needs it. */
interface OlderWindowHooks {
  /** The cursor of the thread's next older window. */
  window(threadId: string): OlderCursor | null | undefined;
  /** Whether a window of the thread is being read, by whomever. */
  reading(threadId: string): boolean;
  setReading(threadId: string, reading: boolean): void;
  read(threadId: string, cursor: OlderCursor): Promise<HistoryWindow>;
  join(threadId: string, cursor: OlderCursor, window: HistoryWindow): void;
}

export interface OlderWindowReader {
  /** The person is near the top of what is shown. */
  wish(threadId: string): void;
  /** Another read of the thread has ended. */
  retry(threadId: string): void;
  wishes(threadId: string): boolean;
}

/** Reads a thread back on demand, one window at a time. */
export function createOlderWindowReader(hooks: OlderWindowHooks): OlderWindowReader {
  const wished = new Set<string>();

  const retry = (threadId: string) => {
    if (!wished.has(threadId)) return;
    const cursor = hooks.window(threadId);
    if (!cursor) wished.delete(threadId);
    else if (!hooks.reading(threadId)) void serve(threadId, cursor);
  };

  const serve = async (threadId: string, cursor: OlderCursor) => {
    hooks.setReading(threadId, true);
    try {
      const window = await hooks.read(threadId, cursor);
      if (window.failure !== null) wished.delete(threadId);
      else if (hooks.window(threadId) === cursor) {
        hooks.join(threadId, cursor, window);
        wished.delete(threadId);
      }
      // Otherwise the thread was read anew meanwhile: the wish stays, for the new cursor.
    } catch {
      // The person looks back again by scrolling; a retry of its own could go on for ever.
      wished.delete(threadId);
    } finally {
      hooks.setReading(threadId, false);
      retry(threadId);
    }
  };

  return {
    wish(threadId) {
      wished.add(threadId);
      retry(threadId);
    },
    retry,
    wishes: (threadId) => wished.has(threadId),
  };
}
