import { onLive } from '#lib/bridge/live/hub.ts';
import type { HistoryWindow } from '../history/historyWindow.ts';
import { readThreadWindow } from '../history/readThreadWindow.ts';

/** A link may be pointed at long before it is followed. */
const FRESH_MS = 5_000;

interface Prepared {
  threadId: string;
  at: number;
  /** The window itself from when it is here. */
  window: Promise<HistoryWindow> | HistoryWindow;
  leave(): void;
}

let prepared: Prepared | null = null;
/** Threads that have been read on this page; they keep themselves up to date. */
const opened = new Set<string>();

/** Begins to read a thread while the code of its page is still on the way. */
export function prepareWindow(threadId: string, turns: number): void {
  if (opened.has(threadId)) return;
  if (prepared?.threadId === threadId && Date.now() - prepared.at < FRESH_MS) return;
  forget();
  // The page does not listen yet: what is said until then would be missing for good.
  const leave = onLive('thread.message', (news) => {
    if (news.threadId === threadId) forget();
  });
  const window = readThreadWindow(threadId, turns);
  const asked: Prepared = { threadId, at: Date.now(), window, leave };
  prepared = asked;
  void window.then((read) => (asked.window = read));
}

/** What was prepared for the first read of a thread; undefined for every later one. */
export function takePreparedWindow(threadId: string): Prepared['window'] | undefined {
  const isFirst = !opened.has(threadId);
  opened.add(threadId);
  if (!isFirst || prepared?.threadId !== threadId) return undefined;
  const { at, window } = prepared;
  forget();
  return Date.now() - at < FRESH_MS ? window : undefined;
}

function forget(): void {
  prepared?.leave();
  prepared = null;
}
