import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { ThreadMessage } from '#lib/bridge/channels/threads.ts';
import type { FailureKind } from '#lib/bridge/failures/failure.ts';

/** A part of a thread's history as a page shows it: some turns, with everything that runs told in them. */
export interface HistoryWindow {
  /** The newest first. */
  messages: readonly ThreadMessage[];
  /** The oldest first. */
  events: readonly RunEvent[];
  /** How many turns of the person it holds. */
  turns: number;
  /** Leads to the window before it; null at the start of the thread, and after a refusal. */
  older: OlderCursor | null;
  /** Why there are no messages. */
  failure: FailureKind | null;
  /** Why events are missing. */
  eventsFailure: FailureKind | null;
  /** How long the service asks to wait before the next try. */
  retryAfterMs: number | null;
}

/** What the next older read needs, so that nothing is fetched twice. */
export interface OlderCursor {
  /** Null when the thread's first message has been read. */
  messagesAfter: string | null;
  /** Read and not shown yet, the newest first. */
  messagesHeld: readonly ThreadMessage[];
  eventsEnded: boolean;
  eventsNext: string | null;
  /** Read, but older than every window so far; the newest first. */
  eventsHeld: readonly RunEvent[];
  /** The ids of the events that stand in a window. */
  eventIds: ReadonlySet<string>;
  /** The time of the oldest message that stands in a window. */
  shownFrom: number;
}

export const NO_HISTORY: HistoryWindow = {
  messages: [],
  events: [],
  turns: 0,
  older: null,
  failure: null,
  eventsFailure: null,
  retryAfterMs: null,
};

/** Puts the window that `shown.older` led to before what is shown. */
export function withOlderWindow(shown: HistoryWindow, before: HistoryWindow): HistoryWindow {
  return {
    ...shown,
    messages: [...shown.messages, ...before.messages],
    events: [...before.events, ...shown.events],
    turns: shown.turns + before.turns,
    older: before.older,
    eventsFailure: before.eventsFailure,
  };
}
